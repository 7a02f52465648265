namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>Scales a new candy up from nothing while it passes the top edge of the board.</summary>
/// <param name="top">The y position of the top cell of its column.</param>
internal sealed class Entrance(float top) : Gesture
{
    /// <summary>The distance above that cell at which it starts to appear.</summary>
    private const float Edge = 0.6f;

    public override bool Show(ref CandyPose pose)
    {
        if (pose.IsTeleported)
            return false;
        float outside = Math.Clamp((pose.Place.Y - top) / Edge, 0, 1);
        pose.Scale *= Easing.At(Ease.OutQuad, 1 - outside);
        return outside > 0;
    }
}
