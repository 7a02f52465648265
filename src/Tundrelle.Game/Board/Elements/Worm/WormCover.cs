using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Worm;

/// <summary>One cell's part of the glass tube over a worm, and of the wrapper inside it. Both count as jelly.</summary>
/// <param name="piece">1 for the left or lower end, 2 for the middle, 3 for the other end.</param>
public sealed class WormCover(int piece) : BuriedCover
{
    private const int GlassScore = 500;

    public override string Lining => Cell.JellyLayers switch { 2 => $"big_worm_glass_{piece}", 1 => $"big_worm_wraper_{piece}", _ => "" };

    /// <summary>Only the glass under a candy scores.</summary>
    public override void Peel(in Hit hit)
    {
        var before = Cell._BlockType;
        if (!before.IsPlayable || before.JellyLayers == 0)
        {
            Board.TakeLayer(Cell);
            return;
        }
        bool isGlass = before.JellyLayers == 2;
        Cell._BlockType = before.AfterHit;
        Board.Goals.Add(Objective.Jelly, -1);
        if (isGlass && before == before.Filled)
            Board.AddScore(GlassScore);
        Cell.Show();
        Board.PlayClip(isGlass ? MoleAudio._mole_WormGlassBreak : MoleAudio._mole_WormWrapperBreak, limit: true);
        ShowEffect(isGlass ? "big_worm_glass_break" : "big_worm_wrapper_break");
    }

    public override void Lift()
    {
        Cell._BlockInnerSprite?.Object.LocalAngle = 0;
        base.Lift();
    }
}
