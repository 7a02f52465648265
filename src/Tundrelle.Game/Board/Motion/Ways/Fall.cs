using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Motion.Ways;

/// <summary>
/// A falling candy: it hangs briefly, accelerates and arrives shortly after the rules have filled its cell, later the higher it
/// is in its column. If it falls again before landing, it keeps its speed.
/// </summary>
internal sealed class Fall : Way
{
    private const float FirstCell = 0.15f;
    private const float EachCell = 0.025f;

    /// <summary>Higher falls are faster, not longer, because the next match does not wait.</summary>
    public const float Longest = 0.22f;

    /// <summary>The speed at which the picture is stretched most, and how much.</summary>
    private const float FullSpeed = 25;
    private const float LongestStretch = 0.1f;

    /// <summary>The landing speed that gives the full squash; slower landings still squash a little.</summary>
    private const float HardLanding = 20;
    private const float SoftestLanding = 0.45f;

    private readonly Vector2 _from;
    private readonly Vector2 _to;
    private readonly float _delay;
    private readonly float _seconds;

    private readonly CellRuns? _runs;

    /// <summary>The fraction of the distance that the initial speed would cover.</summary>
    private readonly float _drift;

    /// <param name="speed">Initial speed, carried over from the previous fall.</param>
    /// <param name="delay">Seconds after the first candy of its column.</param>
    /// <param name="runs">Where it shows; null if nothing hides it on its way.</param>
    /// <param name="longest">Maximum duration in seconds.</param>
    public Fall(Vector2 from, Vector2 to, Vector2 speed, float delay, CellRuns? runs, float longest = Longest)
    {
        (_from, _to, _runs) = (from, to, runs);
        float distance = Vector2.Distance(from, to);
        _seconds = Math.Min(FirstCell + EachCell * (distance / GamePlay.ObjectBaseScale - 1), longest);
        _delay = speed == Vector2.Zero ? Math.Max(0, GamePlay.BlockMoveTime - _seconds) + delay : 0;
        _seconds = Math.Max(_seconds, GamePlay.BlockMoveTime - _delay);
        _drift = distance > 0 ? Math.Clamp(Vector2.Dot(speed, to - from) / (distance * distance) * _seconds, 0, 1) : 0;
    }

    public override float Left => Math.Max(0, _delay + _seconds - Time);

    public override Gesture Next => new Landing(Math.Clamp(Speed.Length() / HardLanding, SoftestLanding, 1));

    public override bool Show(ref CandyPose pose)
    {
        float part = Part(_delay, _seconds);
        pose.Place = Vector2.Lerp(_from, _to, _drift * part + (1 - _drift) * part * part);
        Speed = Time > _delay ? (_to - _from) / _seconds * (_drift + 2 * (1 - _drift) * part) : Vector2.Zero;
        if (part >= 1)
            return false;
        pose.Run = _runs?.At(pose.Place);
        float stretch = 1 + LongestStretch * Math.Min(1, -Speed.Y / FullSpeed);
        pose.Scale *= new Vector2(1 / stretch, stretch);
        return true;
    }
}
