using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Board.Elements.Jam;

/// <summary>The jam on one cell; one hit clears it.</summary>
public sealed class JamCover : SpreadingCover
{
    private const int Score = 150;
    private const float FlowSeconds = 0.35f;

    public override void Peel(in Hit hit)
    {
        Board.SetBlockType(Cell);
        Board.Counters.Count(JamElement.Order);
        Board.Elements.Get<JamElement>().infect = false;
        Board.AddScore(Score);
        Board.PlayClip("spreadJamDestroy", limit: true);
        ShowEffect("cloud_spread");
    }

    /// <summary>Shows the new jam flowing in from a neighbouring cell.</summary>
    internal void FlowFrom(BlockManager source)
    {
        if (View is not { } view)
            return;
        var rest = view.LocalPosition;
        view.LocalPosition += (source._Block.LocalPosition - Cell._Block.LocalPosition) * 0.6f;
        view.MoveLocalTo(rest, FlowSeconds).Ease(Ease.OutCubic);
        Animate("appear");
    }

    protected override SceneObject MakeView() => Spawn("GamePlay/spread-object").Idling();
}
