namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A candy that a blast has shaken loose: it jumps, shines and floats until it flies away or blasts itself.</summary>
internal sealed class Loosened(Func<bool> isSpared, float phase) : Struck(isSpared)
{
    private const float JumpSeconds = 0.16f;
    private const float Jump = 0.3f;
    private const float Swelling = 0.08f;
    private const float Light = 0.85f;
    private const float LastingLight = 0.16f;
    private const float Degrees = 6;
    private const float SwingSeconds = 0.55f;

    protected override void Change(ref CandyPose pose)
    {
        float jump = MathF.Sin(MathF.PI * Part(0, JumpSeconds));
        float floats = Part(JumpSeconds / 2, JumpSeconds);
        pose.Scale *= 1 + Jump * jump + Swelling * floats;
        pose.Tilt += Degrees * floats * MathF.Sin(MathF.Tau * (Time / SwingSeconds + phase));
        pose.Glow = Math.Max(pose.Glow, float.Lerp(Light, LastingLight, Eased(0, 0.3f, Ease.OutQuad)));
        pose.IsInFront = true;
    }
}
