namespace Tundrelle.Game.Board.Motion;

/// <summary>
/// A candy falls: it hangs for a moment, gets faster and arrives a little after its cell is taken, later the higher it
/// stands in the row of those that fall. It goes on as fast as it was when it falls again before it has landed.
/// </summary>
internal sealed class Fall : Way
{
    private const float FirstCell = 0.15f;
    private const float EachCell = 0.025f;

    /// <summary>Longer falls only get faster, as the next match does not wait.</summary>
    public const float Longest = 0.22f;

    /// <summary>The speed at which the picture is stretched most, and how much.</summary>
    private const float FullSpeed = 25;
    private const float LongestStretch = 0.1f;

    /// <summary>Whoever lands so fast is squashed fully, and everybody a little.</summary>
    private const float HardLanding = 20;
    private const float SoftestLanding = 0.45f;

    private readonly Vector2 _from;
    private readonly Vector2 _to;
    private readonly float _delay;
    private readonly float _seconds;

    /// <summary>The part of the way that the speed from before would cover.</summary>
    private readonly float _drift;

    /// <param name="speed">From a way before this one.</param>
    /// <param name="delay">How much later it starts than the first of its column.</param>
    /// <param name="longest">It takes no more seconds than this.</param>
    public Fall(Vector2 from, Vector2 to, Vector2 speed, float delay, float longest = Longest)
    {
        (_from, _to) = (from, to);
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
        float stretch = 1 + LongestStretch * Math.Min(1, -Speed.Y / FullSpeed);
        pose.Scale *= new Vector2(1 / stretch, stretch);
        return true;
    }
}
