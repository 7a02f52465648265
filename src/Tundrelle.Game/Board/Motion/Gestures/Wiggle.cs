namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>The candy swings from side to side while an armed power could act on it.</summary>
internal sealed class Wiggle : LastingGesture
{
    public const float Degrees = 9;
    public const float SwingSeconds = 0.2f;

    protected override void Show(ref CandyPose pose, float strength) => pose.Tilt += Degrees * strength * MathF.Sin(MathF.PI * Time / SwingSeconds);
}
