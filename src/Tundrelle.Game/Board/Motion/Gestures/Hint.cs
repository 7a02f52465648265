namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>
/// The hint animation: the candy wiggles and lights up at intervals, and the one that has to move leans towards
/// its target.
/// </summary>
/// <param name="lean">The offset to the target cell; zero for the other candies of the move.</param>
/// <param name="calls">One candy alone wants a tap, and has to draw all eyes to itself.</param>
internal sealed class Hint(Vector2 lean, bool calls) : Gesture
{
    private const float RoundSeconds = 1.25f;
    private const float WiggleSeconds = 0.75f;
    private const float Wiggles = 3;
    private const float Degrees = 4;
    private const float Swelling = 0.08f;
    private const float Light = 0.16f;
    private const float Leaning = 0.16f;
    private const float EndSeconds = 0.12f;
    private const float CallingStrength = 2.5f;

    private float _ends = float.MaxValue;

    public void End() => _ends = Math.Min(_ends, Time);

    public override bool Show(ref CandyPose pose)
    {
        float part = Math.Clamp(Time % RoundSeconds / WiggleSeconds, 0, 1);
        float left = _ends == float.MaxValue ? 1 : 1 - Part(_ends, EndSeconds);
        float strength = left * (calls ? CallingStrength : 1) * MathF.Sin(MathF.PI * part);
        pose.Tilt += Degrees * strength * MathF.Sin(MathF.Tau * Wiggles * part);
        pose.Scale *= 1 + Swelling * strength;
        pose.Place += lean * (Leaning * left * Easing.At(Ease.InOutSine, MathF.Sin(MathF.PI * part)));
        pose.Glow = Math.Max(pose.Glow, Light * strength);
        return left > 0;
    }
}
