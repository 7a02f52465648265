namespace Tundrelle.Game.Board.Motion;

/// <summary>A gesture that fades in, goes on until it is ended, and fades out.</summary>
internal abstract class LastingGesture : Gesture
{
    private const float FadeSeconds = 0.12f;

    private float? _ends;

    public void End() => _ends ??= Time;

    public sealed override bool Show(ref CandyPose pose)
    {
        float left = _ends is { } ends ? 1 - Part(ends, FadeSeconds) : 1;
        Show(ref pose, left * Part(0, FadeSeconds));
        return left > 0;
    }

    /// <param name="strength">From 0 to 1.</param>
    protected abstract void Show(ref CandyPose pose, float strength);
}
