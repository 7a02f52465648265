using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Gravity;

/// <summary>
/// One settling of the board: the columns fall and refill, then the cascade looks for matches; when nothing landed,
/// the side fill follows. The cascade starts the next pass, so the passes of a move nest.
/// </summary>
internal sealed class GravityPass(GamePlay board)
{
    public IEnumerator<Wait> Run(bool finishMove)
    {
        using var moving = board.Pending.Moving();
        var work = board.Work;
        bool found = false;
        if (work.affectedColumns.Count > 0)
        {
            found = board.Pass.haveMatch || work.affectedColumns.Exists(board.ColumnHaveUpdate);
            if (found)
                yield return Wait.Seconds(GamePlay.candyLandTime);
            while (work.DelayedBreaks > 0)
                yield return Wait.NextFrame;
            if (board.Lesson is not null)
            {
                // New candies avoid matches with the old ones, which must have fallen first.
                board.Rules.teleportColumns.ForEach(board.Columns.Drop);
                board.BoardColumns.ForEach(board.Columns.Drop);
            }
            Update(board.Rules.teleportColumns);
            Update(board.BoardColumns);
        }
        work.affectedColumns.Clear();
        if (found)
            yield return Wait.Seconds(GamePlay.BlockMoveTime);
        if (board.Outcome.skipedLevelCompleteProcess)
        {
            board.EndClosing();
            yield break;
        }
        if (work.affectedBlock.Count > 0)
        {
            yield return board.Start(new Cascade(board).Run(finishMove: false));
            if (work.affectedBlock.Count > 0)
                yield break;
        }
        yield return Wait.Seconds(0.01f);
        yield return board.Start(board.checkForSideFill(finishMove));
    }

    /// <summary>The random order decides which path draws its colours first. A lesson leaves nothing to chance.</summary>
    private void Update(List<FallPath> paths)
    {
        if (paths.Count == 0)
            return;
        FallPath[] shuffled = [.. paths];
        if (board.Lesson is null)
            board.World.Rules.Shuffle(shuffled);
        foreach (var path in shuffled)
            board.Columns.Update(path);
    }
}
