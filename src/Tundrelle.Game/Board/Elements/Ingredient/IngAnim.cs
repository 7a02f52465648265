using Tundrelle.Engine.Animation;
using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Ingredient;

/// <summary>The trampolines under the ingredient exits. One of them at a time shows its arrow.</summary>
public sealed class IngAnim : Decoration
{
    /// <summary>An ingredient sinks into the trampoline and rises from it in this time.</summary>
    public const float BounceSeconds = 0.5f;

    private const float ArrowSeconds = 2;

    private readonly Dictionary<BlockManager, SceneObject> _arrows = [];

    public void Show(IEnumerable<BlockManager> exits)
    {
        foreach (var cell in exits.Distinct())
            _arrows[cell] = World.Spawn("Prefabs/Popups/Fish_Trempoline", cell._Block);
        Start(WaveArrows());
    }

    /// <param name="glass">The copy of the ingredient that is about to fly to the goal.</param>
    public void Bounce(BlockManager exit, SceneObject? glass)
    {
        _arrows[exit].Animate("TrempolineJump");
        if (glass is null)
            return;
        var place = glass.Position;
        var step = Vector3.UnitY * exit._Block.WorldScale.Y;
        glass.MoveTo(place - 0.14f * step, BounceSeconds * 0.4f).Ease(Ease.OutSine);
        glass.MoveTo(place + 0.9f * step, BounceSeconds * 0.55f).Ease(Ease.OutQuad).After(BounceSeconds * 0.4f);
    }

    private IEnumerator<Wait> WaveArrows()
    {
        SceneObject? PreArrow = null;
        while (_arrows.Count > 0)
        {
            SceneObject[] others = [.. _arrows.Values.Where(arrow => arrow != PreArrow || _arrows.Count == 1)];
            PreArrow = World.Looks.Pick(others);
            PreArrow.Find<ClipPlayer>("ingredient_arrow")!.Play();
            yield return Wait.Seconds(ArrowSeconds);
        }
    }
}
