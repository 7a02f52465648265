namespace Tundrelle.Game.Board.Motion;

/// <summary>The candy is not there any more, although the rules still need its object for a moment.</summary>
internal sealed class Gone : Gesture
{
    public override bool Show(ref CandyPose pose)
    {
        pose.Scale = Vector2.Zero;
        return true;
    }
}
