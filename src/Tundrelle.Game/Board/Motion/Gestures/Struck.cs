namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A blast has hit a candy whose turn to go comes a little later.</summary>
/// <param name="isSpared">It stays on the board after all.</param>
internal abstract class Struck(Func<bool> isSpared) : Gesture
{
    public sealed override bool Show(ref CandyPose pose)
    {
        if (isSpared())
            return false;
        Change(ref pose);
        return true;
    }

    protected abstract void Change(ref CandyPose pose);
}
