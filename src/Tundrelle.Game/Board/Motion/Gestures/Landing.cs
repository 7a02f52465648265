namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>The bounce of a landing candy: squash, stretch, then normal size.</summary>
/// <param name="strength">From 0 to 1.</param>
internal sealed class Landing(float strength) : Gesture
{
    private const float Seconds = 0.18f;

    /// <summary>Key frames of the bounce: time, width and height.</summary>
    private static readonly (float Time, float Across, float Up)[] s_keys =
        [(0, 1, 1), (0.045f, 1.12f, 0.86f), (0.11f, 0.95f, 1.06f), (Seconds, 1, 1)];

    public override bool Show(ref CandyPose pose)
    {
        if (Time >= Seconds)
            return false;
        int next = 1;
        while (Time >= s_keys[next].Time)
            next++;
        var (from, to) = (s_keys[next - 1], s_keys[next]);
        float part = Eased(from.Time, to.Time - from.Time, Ease.InOutSine);
        pose.Squash(
            1 + strength * (float.Lerp(from.Across, to.Across, part) - 1),
            1 + strength * (float.Lerp(from.Up, to.Up, part) - 1));
        return true;
    }
}
