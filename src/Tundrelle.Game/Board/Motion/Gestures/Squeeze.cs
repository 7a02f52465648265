namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>The hammer presses the candy flat and lets it spring back.</summary>
internal sealed class Squeeze(float seconds) : Gesture
{
    private const float Flattening = 0.4f;
    private const float BlowSeconds = 0.05f;

    public override bool Show(ref CandyPose pose)
    {
        float pressed = Part(0, BlowSeconds) * (1 - Eased(seconds / 2, seconds / 2, Ease.OutBack));
        pose.Squash(1 + Flattening * pressed, 1 - Flattening * pressed);
        pose.Glow = Math.Max(pose.Glow, 0.5f * (1 - Part(0, seconds)));
        return Time < seconds;
    }
}
