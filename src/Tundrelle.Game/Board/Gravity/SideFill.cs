using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Gravity;

/// <summary>
/// Slides candies from the side into cells that no straight fall reaches, sweep by sweep, and hands over to the cascade.
/// In play this is how a still board ends its move.
/// </summary>
internal sealed class SideFill(GamePlay board)
{
    /// <summary>After a slide the column that was left settles first, then the one that was reached.</summary>
    public const float SettleSeconds = 0.07f;

    private const float NextSlideSeconds = 0.05f;

    private bool _moved;

    public IEnumerator<Wait> Run(bool finishMove)
    {
        var work = board.Work;
        BlockManager[] marked = [.. work.EmptyBlockTopStack];
        work.EmptyBlockTopStack.Clear();
        bool goesOn = marked.Length > 0 || work.EmptyBlockTopStackTemp.Count > 0 || FillBehindTeleports();
        while (goesOn)
        {
            _moved = false;
            yield return board.Start(Sweep(marked));
            // A candy that still slides may come to rest above a cell that is still empty.
            while (!_moved && work.Slides > 0)
            {
                yield return Wait.NextFrame;
                _moved = work.Slides == 0;
            }
            goesOn = _moved || work.EmptyBlockTopStackTemp.Count > 0 || FillBehindTeleports();
            // What stayed empty is tried again: a candy may have come to its side meanwhile.
            marked = [.. work.EmptyBlockTopStackTemp.Union(marked.Where(static cell => cell._Candy is null))];
            work.EmptyBlockTopStackTemp.Clear();
        }
        if (work.checkColumns)
        {
            work.checkColumns = false;
            work.affectedColumns.AddRange(Enumerable.Range(0, board.TotalColumnCount));
        }
        if (board.Elements.Any)
            yield return board.Start(board.Run(Sequence.AfterSideFill));
        yield return board.Start(new Cascade(board).Run(finishMove));
    }

    /// <summary>Paths settle one by one, so a fall in one can leave a gap to which only another leads, through its teleport.</summary>
    /// <returns>Whether anything moved.</returns>
    private bool FillBehindTeleports()
    {
        if (board.Rules.teleportColumns.Count == 0)
            return false;
        bool moved = false;
        foreach (var path in board.Rules.teleportColumns.Concat(board.BoardColumns))
            moved |= board.Columns.Finish(path);
        return moved;
    }

    private IEnumerator<Wait> Sweep(BlockManager[] marked)
    {
        foreach (var cell in marked)
        {
            for (int turn = 0; cell._Candy is null && Giver(cell, turn) is { } giver; turn++)
            {
                _moved = true;
                board.AddCandyToPosition(giver._Candy!, cell, GamePlay.BlockMoveTime);
                giver.Empty();
                board.Start(board.ArrangeThisColumn(giver, doFillEmptyBlocks: true, doCheckNextEmpty: false));
                yield return Wait.Seconds(SettleSeconds);
                board.Start(board.ArrangeThisColumn(cell, doFillEmptyBlocks: true, doCheckNextEmpty: true));
                yield return Wait.Seconds(NextSlideSeconds);
            }
        }
    }

    /// <summary>The upper neighbour on one side that may give its candy; the sides take turns.</summary>
    private BlockManager? Giver(BlockManager cell, int turn)
    {
        // A cell may have become a blocker since it was marked.
        if (!cell._BlockType.IsPlayable || board.IsCovered(cell))
            return null;
        var left = cell._LeftUpperAdjacentBlock;
        var right = cell._RightUpperAdjacentBlock;
        var (first, second) = turn % 2 == 0 ? (left, right) : (right, left);
        return MayGive(cell, first) ? first : MayGive(cell, second) ? second : null;
    }

    private bool MayGive(BlockManager cell, BlockManager? from)
        => from?._Candy is { } candy && from._BlockType.IsPlayable && !candy.Kind.Has(Trait.StopsFalls | Trait.FallenPast)
            && !board.checkForStickBlock(cell, from);
}
