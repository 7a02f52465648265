namespace Tundrelle.Game.Board.Motion.Ways;

/// <summary>A new candy waits above the board for its fall, which comes in the same step.</summary>
internal sealed class Perch : Way
{
    public override bool Show(ref CandyPose pose) => false;
}
