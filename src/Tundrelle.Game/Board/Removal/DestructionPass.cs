using Tundrelle.Game.Board.Effects;

namespace Tundrelle.Game.Board.Removal;

/// <summary>
/// Removes the candies of all queued cells one after another; cells that an effect adds meanwhile have their turn too.
/// Nothing falls here: the caller lets the columns fall afterwards.
/// </summary>
internal sealed class DestructionPass(GamePlay board)
{
    private const int PretzelScore = 250;

    public IEnumerator<Wait> Run(bool slowly = false)
    {
        using var moving = board.Pending.Moving();
        var work = board.Work;
        while (work.updateMatchedBlockInProgress)
            yield return Wait.NextFrame;
        work.updateMatchedBlockInProgress = true;
        var queue = work.matchedBlock;
        try
        {
            if (queue.Count > 0)
                Begin(queue);
            if (board.Elements.Any && Prelude(queue) is { } prelude)
                yield return board.Start(prelude);
            for (int i = 0; i < queue.Count; i++)
            {
                var cell = queue[i];
                if (board.Outcome.skipedLevelCompleteProcess)
                {
                    board.EndClosing();
                    break;
                }
                if (cell._Candy is null)
                    continue;
                if (slowly)
                    yield return Wait.Seconds(0.2f);
                yield return board.Start(board.Removal.Run(cell));
                work.MarkColumn(cell._ColumnID);
            }
        }
        finally
        {
            queue.Clear();
            work.updateMatchedBlockInProgress = false;
        }
    }

    private static IEnumerator<Wait>? Prelude(List<BlockManager> queue)
    {
        foreach (var cell in queue)
        {
            if (cell._Candy?.Piece?.BeforeRemoval(queue) is { } routine)
                return routine;
        }
        return null;
    }

    /// <summary>Pays for pretzels and plays the match sound, once in a cascade step. If only ordered colours go, the sound is different.</summary>
    private void Begin(List<BlockManager> queue)
    {
        board.Outcome.ShouldUpdateScore = true;
        board.Pass.haveMatch = true;
        bool isHeard = false;
        bool hasGoals = false;
        foreach (var cell in queue)
        {
            if (cell._Candy is not { } candy)
                continue;
            bool isOrdered = board.Rules.IsOrdered(candy);
            bool sounds = candy.Kind != CandyKind.WaterDrop && !isOrdered;
            hasGoals |= isOrdered;
            if (sounds && !isHeard && SeasonalEffects.IsPumpkin(candy.Color))
                board.PlayClip("HalloweenCandyBreak", limit: true);
            else
                isHeard |= sounds;
            if (candy.Kind == CandyKind.Pretzel)
                board.AddScore(PretzelScore);
        }
        if ((isHeard || hasGoals) && !board.Pass.ping)
            board.PlayClip(isHeard ? GamePlaySounds.MatchClip : GamePlaySounds.goalMatchClip);
        board.Pass.ping = true;
    }
}
