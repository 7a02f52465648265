namespace Tundrelle.Game.Board.Motion.Ways;

/// <summary>During a shuffle: the candy moves to the board's centre and circles there until it is dealt.</summary>
/// <param name="from">The start position.</param>
/// <param name="orbit">The radius of its circle.</param>
internal sealed class Whirl(Vector2 from, Vector2 centre, float orbit) : Way
{
    private const float TurnsPerSecond = 1.1f;

    /// <summary>The candies themselves gather behind the shuffle notice.</summary>
    private const float Lower = 2;

    private readonly float _start = MathF.Atan2(from.Y - centre.Y, from.X - centre.X);
    private readonly float _distance = Math.Max(Vector2.Distance(from, centre), GamePlay.ObjectBaseScale);

    public override bool Show(ref CandyPose pose)
    {
        float away = Math.Min(1, Vector2.Distance(pose.Place, centre) / _distance);
        float caught = (1 - away) * (1 - away);
        var (sin, cos) = MathF.SinCos(_start + MathF.Tau * TurnsPerSecond * Time * (1 - away));
        pose.Place = centre - new Vector2(0, Lower * caught) + new Vector2(cos, sin) * float.Lerp(_distance * away, orbit, caught);
        return true;
    }
}
