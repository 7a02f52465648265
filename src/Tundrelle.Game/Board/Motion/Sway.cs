namespace Tundrelle.Game.Board.Motion;

/// <summary>A wave lifts the candy aside while it swells, and lets it swing back.</summary>
internal sealed class Sway(Vector2 way) : Gesture
{
    private const float OutSeconds = 0.5f;
    private const float BackSeconds = 0.4f;
    private const float Seconds = 1;
    private const float Swelling = 0.35f;
    private const float SwingSeconds = 0.3f;
    private const float Calming = 6;

    public override bool Show(ref CandyPose pose)
    {
        float away = Time < OutSeconds ? Eased(0, OutSeconds, Ease.InBack) : 1 - Part(OutSeconds, BackSeconds);
        pose.Place += way * away;
        pose.Scale *= 1 + Swelling * MathF.Exp(-Calming * Time) * MathF.Sin(MathF.Tau * Time / SwingSeconds);
        return Time < Seconds;
    }
}
