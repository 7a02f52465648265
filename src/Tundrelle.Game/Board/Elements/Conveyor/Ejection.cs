using Tundrelle.Game.Board.Motion;

namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>A candy is blown off the end of a belt: it tumbles away and shrinks, and stays unseen until it is recycled.</summary>
internal sealed class Ejection(Vector2 from, Vector2 heading) : Way
{
    private const float Seconds = 0.24f;
    private const float Distance = 0.7f;
    private const float Hop = 0.14f;
    private const float Turn = 110;

    public override bool Show(ref CandyPose pose)
    {
        float part = Part(0, Seconds);
        pose.Place = from + heading * (Distance * part) + Vector2.UnitY * (Hop * MathF.Sin(MathF.PI * part));
        pose.Tilt = Turn * part * (heading.X > 0 ? -1 : 1);
        pose.Scale *= 1 - Eased(0, Seconds, Ease.InQuad);
        pose.IsInFront = true;
        return true;
    }
}
