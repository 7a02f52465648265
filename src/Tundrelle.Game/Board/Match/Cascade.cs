using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// One step of the chain reaction: looks through the cells that received a candy, biggest shapes first, makes specials
/// and removes the rest. What it removes falls again and brings the next step; a still board ends the move.
/// </summary>
internal sealed class Cascade(GamePlay board)
{
    private readonly HashSet<BlockManager> _done = [];

    public IEnumerator<Wait> Run(bool finishMove)
    {
        var work = board.Work;
        board.Pass = new PassState();
        if (!board.Move.finishMoveCalled)
        {
            work.isAutoMatchOn = true;
            InputController.instance.DisableInput();
        }
        foreach (var cell in work.affectedBlockTemp)
            work.MarkCell(cell);
        work.affectedBlockTemp.Clear();

        BlockManager[] candidates = [.. work.affectedBlock];
        for (int round = 1; round <= 4; round++)
        {
            foreach (var cell in candidates)
            {
                if (_done.Contains(cell) || cell._Candy is null)
                    continue;
                var match = board.GetAllMatchedAdjacentCandys(cell);
                if (match.Count == 0)
                {
                    _done.Add(cell);
                    continue;
                }
                if (!IsDue(match, round))
                    continue;
                yield return board.Start(Resolve(cell, match, round));
                if (round < 4)
                    _done.Add(cell);
            }
        }
        yield return board.Start(End(finishMove));
    }

    /// <summary>Long lines and long crosses come first, then crosses, then fours and squares, then all that is left.</summary>
    private static bool IsDue(List<List<BlockManager>> match, int round)
    {
        bool isLong = match.Exists(static list => list.Count >= 4);
        return round switch
        {
            1 => isLong,
            2 => match.Count == 2 && !isLong,
            3 => match.Count == 1 && match[0].Count == 3,
            _ => true,
        };
    }

    private IEnumerator<Wait> Resolve(BlockManager cell, List<List<BlockManager>> match, int round)
    {
        if (match.Count == 1 && match[0].Count == 2)
        {
            match[0].Add(cell);
        }
        else if (match[0].Count <= 8)
        {
            if (round < 4)
                _done.UnionWith(match.SelectMany(static list => list));
            yield return board.Start(board.AddPowerEffectToProperCandy(cell, SpecialOf(match, round), match, isSwipe: false));
        }
        foreach (var list in match)
        {
            board.addToMatchedBlock(list, checkForAdjacent: true);
            yield return board.Start(board.UpdateMatchBlocks());
        }
    }

    private SpecialType SpecialOf(List<List<BlockManager>> match, int round)
    {
        if (round < 4 && board.Turn.generateSquareMatch)
            return SpecialType.Plus;
        if (match.Exists(static list => list.Count >= 4))
            return SpecialType.ColorBomb;
        if (match.Count == 2)
            return SpecialType.Wrapped;
        return board.World.Rules.Coin() ? SpecialType.StripeUp : SpecialType.StripeSide;
    }

    private IEnumerator<Wait> End(bool finishMove)
    {
        if (board.Work.affectedColumns.Count > 0)
        {
            board.Move.matches++;
            yield return board.Start(board.CheckAllAffectedColumns(finishMove));
            yield break;
        }
        var outcome = board.Outcome;
        if (finishMove && !board.Move.finishMoveCalled || outcome.gameComplete)
        {
            board.Move.finishMoveCalled = true;
            bool counts = !outcome.boardGenerateMove && !outcome.checkAgainAfterMove && !outcome.isPowerInUseFlag;
            if (outcome.boardGenerateMove)
                outcome.boardGenerateMove = false;
            else
                outcome.checkAgainAfterMove = false;
            board.Start(board.afterMove(counts, affected: true));
        }
        board.Work.affectedBlock.Clear();
    }
}
