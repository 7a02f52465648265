using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Effects;

/// <summary>
/// The destruction pass takes the candies of a blast one after another. What is seen does not wait for it: a candy bursts
/// when the light reaches it, and those that will fly to a goal or blast themselves come loose.
/// </summary>
internal sealed class Strikes(GamePlay board)
{
    /// <summary>The candies of an area, which are queued for removal, answer the light that runs from a place through it.</summary>
    /// <param name="speed">Of the light, in units of the board per second.</param>
    /// <param name="alongLines">It runs along rows and columns; otherwise in all directions.</param>
    public void Run(Vector3 source, List<BlockManager> area, float speed, bool alongLines)
    {
        foreach (var cell in area)
        {
            if (cell._Candy is not { } candy)
                continue;
            var way = Vector3.Abs(cell._Block.Position - source) / board.Object.WorldScale.X;
            float distance = alongLines ? Math.Max(way.X, way.Y) : way.AsVector2().Length();
            // Most blasts are over in the same step; then nothing is left to be struck.
            board.Later(World.StepSeconds + distance / speed, () => Strike(cell, candy, leavesGlow: alongLines));
        }
    }

    private void Strike(BlockManager cell, Candy candy, bool leavesGlow)
    {
        if (cell._Candy != candy || IsSpared() || candy.Piece is not null || board.Motion.IsStruck(candy))
            return;
        if (candy.IsPlain && !board.FliesAway(candy))
        {
            board.Effects.Crumbs(candy);
            if (leavesGlow)
                board.SpawnEffect("hollow", cell._Block.Position);
            board.Motion.Play(candy, new Burst(IsSpared));
        }
        else if (candy.IsPlain || candy.Kind.Has(Trait.Taken))
        {
            board.Motion.Play(candy, new Loosened(IsSpared, board.World.Looks.Range(0, 1f)));
        }

        bool IsSpared() => cell._Candy == candy && !board.Work.matchedBlock.Contains(cell);
    }
}
