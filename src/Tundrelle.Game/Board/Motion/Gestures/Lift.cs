namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A hand of the swap power holds the candy above the board.</summary>
internal sealed class Lift : LastingGesture
{
    private const float Swelling = 0.25f;
    private const float Light = 0.12f;

    protected override void Show(ref CandyPose pose, float strength)
    {
        pose.Scale *= 1 + Swelling * strength;
        pose.Glow = Math.Max(pose.Glow, Light * strength);
        pose.Tilt *= 1 - strength;
        pose.IsInFront = true;
    }
}
