namespace Tundrelle.Game.Board.Gravity;

/// <summary>Brings new candies in from above the board.</summary>
internal sealed class Refill(GamePlay board)
{
    /// <summary>
    /// After this many cascade steps new candies avoid the colours around their cell. With three colours, or one that dominates,
    /// chance alone keeps a large board matching without end.
    /// </summary>
    private const int LongestRandomCascade = 30;

    /// <summary>
    /// Of those steps every tenth is left to chance. With four colours only one may be left that no neighbour has, and candies
    /// that come in a fixed order can make the same match for ever.
    /// </summary>
    private const int RandomStep = 10;

    /// <summary>How many colours the lesson's new candies have tried.</summary>
    private int _lessonColors;

    /// <summary>One candy for each waiting cell of a path, lowest first; each starts one cell above the last.</summary>
    public void Fill(List<BlockManager> waiting, FallPath path)
    {
        var top = waiting[^1];
        var entry = top._Block.LocalPosition;
        foreach (var cell in waiting)
        {
            if (cell._Candy is not null || board.IsCovered(cell))
                continue;
            entry.Y += GamePlay.ObjectBaseScale;
            var candy = Make(entry, top, cell);
            int start = path.HasTeleports ? path.IndexOf(top) : 0;
            var from = path[0]._ColumnID == cell._ColumnID ? board.ColumnAt(cell._ColumnID) : path;
            if (from.HasTeleportBetween(start, cell))
            {
                board.AddCandyToPositionThroughTeleport(candy, cell, path, start);
                board.Receive(candy, cell, from);
            }
            else
            {
                board.AddCandyToPosition(candy, cell, GamePlay.BlockMoveTime, from);
            }
        }
    }

    /// <summary>One candy for one cell, from above it.</summary>
    public void FillOne(BlockManager cell)
    {
        if (board.IsCovered(cell))
            return;
        var candy = Make(cell._Block.LocalPosition + new Vector3(0, GamePlay.ObjectBaseScale, 0), cell, cell);
        board.AddCandyToPosition(candy, cell, GamePlay.BlockMoveTime, board.ColumnAt(cell._ColumnID));
    }

    /// <summary>A new candy, which slides out from under the frame as it falls.</summary>
    private Candy Make(Vector3 entry, BlockManager top, BlockManager target)
    {
        var candy = board.GetNewCandy();
        if (board.Lesson is not null)
            ColorForLesson(candy, target);
        else if (board.Move.matches >= LongestRandomCascade && board.Move.matches % RandomStep != 0)
            board.changeCandyColor(candy, RarestColorAround(target, candy.Color));
        candy.Object.LocalPosition = entry with { Z = 0 };
        board.Motion.Enter(candy, top);
        return candy;
    }

    /// <summary>
    /// During a lesson the colours take turns and complete no match. So it goes the same way for every player, and no chain of
    /// blasts uses up the candies of its next steps.
    /// </summary>
    private void ColorForLesson(Candy candy, BlockManager target)
    {
        var colors = board.Session.ColorComb;
        target._Candy = candy;
        for (int tries = 0; tries < colors.Count && (tries == 0 || board.ForeseeMatch(target).Count > 0); tries++)
            board.changeCandyColor(candy, colors[_lessonColors++ % colors.Count]);
        target._Candy = null;
    }

    /// <summary>The colour in play that the fewest neighbours have; the drawn one wins a tie.</summary>
    private int RarestColorAround(BlockManager cell, int drawn)
        => board.Session.ColorComb.Prepend(drawn).MinBy(color => cell._AdjacentBlocks.Count(other => other._Candy?.Color == color));
}
