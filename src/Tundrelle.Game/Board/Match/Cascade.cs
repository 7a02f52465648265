using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// One step of the chain reaction: looks through the cells that received a candy, biggest shapes first, makes specials
/// and removes the rest. What it removes falls again and brings the next step; a still board ends the move.
/// </summary>
internal sealed class Cascade(GamePlay board)
{
    private const int Rounds = 4;
    private const int LongestMatch = 8;
    private const int PleasingSteps = 3;

    private readonly CellSet _done = new();

    public IEnumerator<Wait> Run(bool finishMove)
    {
        using var moving = board.Pending.Moving();
        Begin();
        if (board.Elements.Any)
            yield return board.Start(ServeElements());
        else
            board.Goals.Check();
        var work = board.Work;
        foreach (var cell in work.affectedBlockTemp)
            work.MarkCell(cell);
        work.affectedBlockTemp.Clear();

        BlockManager[] candidates = [.. work.affectedBlock];
        for (int round = 1; round <= Rounds; round++)
        {
            foreach (var cell in candidates)
            {
                if (cell._Candy is null || _done.Contains(cell))
                    continue;
                var match = board.GetAllMatchedAdjacentCandys(cell);
                if (match.Count > 0 && !IsDue(cell, match, round))
                    continue;
                if (match.Count > 0)
                    yield return board.Start(Resolve(cell, match, round));
                if (round < Rounds)
                    _done.Add(cell);
            }
        }
        if (work.affectedColumns.Count == 0)
            EndMove(finishMove);
        else
            yield return board.Start(GoOn(finishMove));
    }

    private void Begin()
    {
        board.Pass = new PassState();
        if (!board.Move.finishMoveCalled)
        {
            board.Work.isAutoMatchOn = true;
            InputController.instance.DisableInput();
        }
        board.ShowHiddenCandies();
        foreach (var element in board.Elements.Present)
            element.BeginPass();
    }

    /// <summary>Checks the goals, those of the elements too, and sets off the pieces that are ready.</summary>
    private IEnumerator<Wait> ServeElements()
    {
        board.Goals.CheckCounts();
        yield return board.Start(board.Run(Sequence.GoalChecks));
        board.Goals.CheckOrders();
        board.Goals.CheckWin();
        foreach (var element in board.Elements.Present)
            element.Gather();
        yield return board.Start(board.Run(Sequence.Ripe));
    }

    /// <summary>Long lines and long crosses come first, then crosses, then fours and squares, then all that is left.</summary>
    private static bool IsDue(BlockManager cell, List<List<BlockManager>> match, int round) => round switch
    {
        1 => IsLong(match) || match.Count == 2 && cell._Candy!.Piece is IMerges,
        2 => match.Count == 2 && !IsLong(match),
        3 => match is [{ Count: 3 }],
        _ => true,
    };

    private static bool IsLong(List<List<BlockManager>> match) => match[0].Count >= 4 || match is [_, { Count: >= 4 }];

    private IEnumerator<Wait> Resolve(BlockManager cell, List<List<BlockManager>> match, int round)
    {
        bool hasShape = match.Count == 2 || match[0].Count <= LongestMatch;
        if (hasShape && cell._Candy!.Piece is IMerges piece)
            Merge(piece, cell, match, isLastChance: round == Rounds && match.Count == 1);
        else if (match is [{ Count: 2 }])
            match[0].Add(cell);
        else if (hasShape)
            yield return board.Start(MakeSpecial(cell, match, round));
        foreach (var list in match)
        {
            board.addToMatchedBlock(list, checkForAdjacent: true);
            board.AddCountInAdjacents(list, isFromSwiped: false);
            yield return board.Start(board.DestructionPass.Run());
        }
    }

    /// <summary>Merges the pieces of a match. One that cannot merge stays for the time being, but goes with its line in the last round.</summary>
    private void Merge(IMerges piece, BlockManager cell, List<List<BlockManager>> match, bool isLastChance)
    {
        if (!piece.Merge(cell, match, isLastChance ? match[0] : board.Cells.Where(_done.Contains)) && isLastChance)
            match[0].Add(cell);
    }

    private IEnumerator<Wait> MakeSpecial(BlockManager cell, List<List<BlockManager>> match, int round)
    {
        foreach (var list in match)
        {
            if (round < Rounds)
                list.ForEach(member => _done.Add(member));
            board.CollectCandiesToOneBlock(list, cell);
        }
        return board.AddPowerEffectToProperCandy(cell, SpecialOf(match, round), match, isSwipe: false);
    }

    private SpecialType SpecialOf(List<List<BlockManager>> match, int round)
    {
        if (round < Rounds && board.Turn.generateSquareMatch)
            return SpecialType.Plus;
        if (IsLong(match))
            return SpecialType.ColorBomb;
        if (match.Count == 2)
            return SpecialType.Wrapped;
        return board.AnyStripe();
    }

    private IEnumerator<Wait> GoOn(bool finishMove)
    {
        if (++board.Move.matches == PleasingSteps)
            board.Hud.PlayGirl("Girl_Extreme_Happy");
        else if (board.Move.matches == PleasingSteps + 1)
            board.Hud.CheerMascot();
        board.Top.OnCascade(board.Move.matches);
        return new GravityPass(board).Run(finishMove);
    }

    private void EndMove(bool finishMove)
    {
        var outcome = board.Outcome;
        if (finishMove && !board.Move.finishMoveCalled || outcome.gameComplete)
        {
            // A win by a shuffle, a gift or a timed shift comes after the player's move was closed.
            bool counts = !board.Move.finishMoveCalled && !outcome.boardGenerateMove && !board.Work.checkAgainAfterMove && !board.Work.isPowerInUseFlag;
            board.Move.finishMoveCalled = true;
            if (outcome.boardGenerateMove)
                board.RunAtOnce(Sequence.FirstSettling);
            else
                board.Work.checkAgainAfterMove = false;
            outcome.boardGenerateMove = false;
            board.Start(board.EndOfMove.Run(counts, affected: true));
        }
        board.Work.affectedBlock.Clear();
    }
}
