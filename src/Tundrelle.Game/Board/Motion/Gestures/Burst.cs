namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A candy that a blast has burst before its turn to go.</summary>
internal sealed class Burst(Func<bool> isSpared) : Struck(isSpared)
{
    protected override void Change(ref CandyPose pose) => pose.Scale = Vector2.Zero;
}
