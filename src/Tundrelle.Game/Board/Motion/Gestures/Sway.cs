namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A wave lifts the candy aside while it swells, and lets it swing back.</summary>
internal sealed class Sway(Vector2 way) : Gesture
{
    private const float OutSeconds = 0.5f;
    private const float BackSeconds = 0.4f;
    private const float Seconds = 1;
    private const float Swelling = 0.35f;
    private const float SwingSeconds = 0.3f;
    private const float Calming = 6;

    private Vector2 _way = way;

    /// <summary>A second wave at the same time changes the direction; waves never add up, however many blasts send them.</summary>
    public void Join(Vector2 other)
    {
        var most = Vector2.Max(Vector2.Abs(_way), Vector2.Abs(other));
        if (Time < OutSeconds / 2)
            _way = Vector2.Clamp(_way + other, -most, most);
    }

    public override bool Show(ref CandyPose pose)
    {
        float away = Time < OutSeconds ? Eased(0, OutSeconds, Ease.InBack) : 1 - Part(OutSeconds, BackSeconds);
        pose.Place += _way * away;
        pose.Scale *= 1 + Swelling * MathF.Exp(-Calming * Time) * MathF.Sin(MathF.Tau * Time / SwingSeconds);
        return Time < Seconds;
    }
}
