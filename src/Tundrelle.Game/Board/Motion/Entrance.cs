namespace Tundrelle.Game.Board.Motion;

/// <summary>A new candy grows out of nothing while it passes the edge of the board.</summary>
/// <param name="top">The height of the first cell of its column.</param>
internal sealed class Entrance(float top) : Gesture
{
    /// <summary>How far above that cell it begins to show.</summary>
    private const float Edge = 0.6f;

    public override bool Show(ref CandyPose pose)
    {
        float outside = Math.Clamp((pose.Place.Y - top) / Edge, 0, 1);
        pose.Scale *= Easing.At(Ease.OutQuad, 1 - outside);
        return outside > 0;
    }
}
