namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>Hides a removed candy whose object the rules still need for a moment.</summary>
internal sealed class Gone : Gesture
{
    public override bool Show(ref CandyPose pose)
    {
        pose.Scale = Vector2.Zero;
        return true;
    }
}
