namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>The candy leans away from something that is about to blast, and trembles.</summary>
/// <param name="delay">Seconds before it begins.</param>
/// <param name="end">Seconds until the blast; then it swings back.</param>
internal sealed class Brace(Vector2 way, float delay, float end) : Gesture
{
    private const float LeanSeconds = 0.25f;
    private const float BackSeconds = 0.2f;
    private const float Degrees = 2.5f;
    private const float SwingSeconds = 0.07f;

    public override bool Show(ref CandyPose pose)
    {
        float strength = Eased(delay, LeanSeconds, Ease.OutQuad) * (1 - Eased(end, BackSeconds, Ease.OutBack));
        pose.Place += way * strength;
        pose.Tilt += Degrees * strength * MathF.Sin(MathF.Tau * Time / SwingSeconds);
        return Time < end + BackSeconds;
    }
}
