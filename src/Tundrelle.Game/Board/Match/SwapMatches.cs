namespace Tundrelle.Game.Board.Match;

/// <summary>The matches that a swap makes, the specials that come of their shapes, and what they are worth.</summary>
internal sealed class SwapMatches(GamePlay board)
{
    private const int LineScore = 60;
    private const int AreaScore = 450;
    private const int RepeatScore = 200;
    private const int DoughnutScore = 250;

    /// <summary>A single list with more cells than this is removed and leaves nothing behind.</summary>
    private const int LongestShape = 6;

    private int _idleDoughnuts;
    private bool _madeSpecial;
    private bool _repeatsColor;

    /// <summary>Each of the two cells makes its match, first the one where the drag began.</summary>
    public IEnumerator<Wait> Run(SwappedPair pair)
    {
        bool found = false;
        for (int i = 0; i < 2; i++)
        {
            var cell = i == 0 ? pair.First : pair.Second;
            if (cell._Candy is not { Kind: not CandyKind.ColorBlast } candy)
                continue;
            var match = board.GetAllMatchedAdjacentCandys(cell);
            if (match.Count == 0)
            {
                _idleDoughnuts += candy.Kind == CandyKind.Doughnut ? 1 : 0;
                continue;
            }
            found = true;
            pair.SwapsBack = false;
            PayOrder(cell, candy, match);
            TellElements(match);
            yield return board.Start(Resolve(cell, candy, match));
            foreach (var list in match)
            {
                NoteColor(list);
                yield return board.Start(Destroy(list));
            }
        }
        // A swap that goes back costs no move, so it pays nothing.
        if (_idleDoughnuts > 0 && (found || board.Work.affectedColumns.Count > 0))
            board.AddScore(_idleDoughnuts * DoughnutScore);
        if (found)
            CountRepeats();
    }

    /// <summary>Makes what a match leaves behind: a merged piece or a special. Its lists then hold exactly the cells to remove.</summary>
    private IEnumerator<Wait> Resolve(BlockManager cell, Candy candy, List<List<BlockManager>> match)
    {
        if (match is [{ Count: > LongestShape }])
            return Wait.Nothing;
        bool isLineOfThree = match is [{ Count: 2 }];
        var merging = candy.Piece as IMerges;
        if (merging is null || isLineOfThree)
            board.AddCountInAdjacents(All(cell, match), isFromSwiped: true);
        if (merging is null)
            return isLineOfThree ? TakeLine(cell, match) : MakeSpecial(cell, match);
        Merge(merging, cell, match);
        return Wait.Nothing;
    }

    /// <summary>
    /// A stripe or wrapped candy that was swapped with a plain one goes with the line it lands in, and fires there.
    /// A longer line also makes a new special of one of its plain candies.
    /// </summary>
    public IEnumerator<Wait> Fire(BlockManager cell)
    {
        var match = board.GetAllMatchedAdjacentCandys(cell);
        if (match.Count == 0)
            yield break;
        TellElements(match);
        bool isSquare = board.Turn.generateSquareMatch;
        bool isLongCross = match is [var row, var column] && (row.Count > 3 || column.Count > 3);
        // Here a square counts twice for the candies beside it, and a long cross not at all.
        for (int times = (isLongCross ? 0 : 1) + (isSquare ? 1 : 0); times > 0; times--)
            board.AddCountInAdjacents(All(cell, match), isFromSwiped: true);
        if (match is [{ Count: 2 }])
        {
            yield return board.Start(TakeLine(cell, match));
        }
        else
        {
            var special = match is not [{ Count: > 4 }] ? SpecialOf(match) : isSquare ? SpecialType.Plus : SpecialType.ColorBomb;
            yield return board.Start(board.AddPowerEffectToProperCandy(cell, special, match, isSwipe: true));
        }
        foreach (var list in match)
            yield return board.Start(Destroy(list));
    }

    /// <summary>Three in a line all go, unless they lie in a bonus area: there they make a special.</summary>
    private IEnumerator<Wait> TakeLine(BlockManager cell, List<List<BlockManager>> match)
    {
        board.AddScore(LineScore);
        var line = match[0];
        if (!BonusArea.Holds(board, cell) || !line.TrueForAll(other => BonusArea.Holds(board, other)))
        {
            line.Add(cell);
            yield break;
        }
        foreach (var other in line)
            board.Effects.BonusCandy(other);
        board.Effects.BonusCandy(cell);
        board.blinkPositiveArea();
        board.PlayClip(GamePlaySounds.positiveAreaPowerGeneration);
        yield return board.Start(board.AddPowerEffectToProperCandy(cell, BonusArea.Draw(board), match, isSwipe: true, isFromAnim: true));
        board.AddScore(AreaScore);
    }

    /// <summary>Merges the pieces of a match. A cross always merges; a line that cannot goes as a whole.</summary>
    private void Merge(IMerges piece, BlockManager cell, List<List<BlockManager>> match)
    {
        if (match is [{ Count: 2 }])
            board.AddScore(LineScore);
        if (!piece.Merge(cell, match, match.Count == 2 ? [] : All(cell, match)))
            match[0].Add(cell);
    }

    private IEnumerator<Wait> MakeSpecial(BlockManager cell, List<List<BlockManager>> match)
    {
        _madeSpecial = true;
        var special = SpecialOf(match);
        if (special == SpecialType.None)
            yield break;
        if (match.Count == 2 || match[0].Count < 6)
        {
            foreach (var list in match)
                board.CollectCandiesToOneBlock(list, cell);
        }
        yield return board.Start(board.AddPowerEffectToProperCandy(cell, special, match, isSwipe: true, isFromAnim: true));
    }

    /// <summary>The special of a shape. A stripe points the way the player swiped; six in a line make none.</summary>
    private SpecialType SpecialOf(List<List<BlockManager>> match)
    {
        bool isSquare = board.Turn.generateSquareMatch;
        if (match is [var row, var column])
            return isSquare ? SpecialType.Plus : row.Count > 3 || column.Count > 3 ? SpecialType.ColorBomb : SpecialType.Wrapped;
        return match[0].Count switch
        {
            <= 5 when isSquare => SpecialType.Plus,
            3 => (SpecialType)board.Work.TouchSwipeDirection,
            4 or 6 => SpecialType.ColorBomb,
            _ => SpecialType.None,
        };
    }

    private static List<BlockManager> All(BlockManager cell, List<List<BlockManager>> match)
    {
        List<BlockManager> all = [.. match[0], cell];
        if (match.Count == 2)
            all.AddRange(match[1]);
        return all;
    }

    private IEnumerator<Wait> Destroy(List<BlockManager> cells)
    {
        board.addToMatchedBlock(cells, checkForAdjacent: true, matchFromSwiped: true);
        return board.DestructionPass.Run();
    }

    /// <summary>Notes the colour of a list that is about to go, and whether the last one had it too.</summary>
    private void NoteColor(List<BlockManager> list)
    {
        if (list is not [{ _Candy: { } removed }, ..])
            return;
        _repeatsColor |= board.Counters.lastCandyBreak == removed.Color;
        board.Counters.lastCandyBreak = removed.Color;
    }

    private void TellElements(List<List<BlockManager>> match)
    {
        foreach (var element in board.Elements.Present)
            element.OnSwapMatch(match);
    }

    /// <summary>Pays for a match in a colour that the level asks for, by the candies that count. Doughnuts pay in any colour.</summary>
    private void PayOrder(BlockManager cell, Candy candy, List<List<BlockManager>> match)
    {
        int count = Tally(candy);
        foreach (var list in match)
        {
            foreach (var other in list)
                count += other._Candy is { } matched ? Tally(matched) : 0;
        }
        if (count > 2 && candy.IsPlain && board.Rules.IsOrdered(candy))
            board.AnimateMatchedCount(cell, count);

        int Tally(Candy counted)
        {
            if (counted.Kind != CandyKind.Doughnut)
                return counted.Count + 1;
            board.AddScore(DoughnutScore);
            return counted.Count;
        }
    }

    /// <summary>Moves in a row that make specials are worth more from one to the next, up to the third.</summary>
    private void CountRepeats()
    {
        var counters = board.Counters;
        if (_madeSpecial)
        {
            int before = counters.contPowerCount++;
            if (counters.contPowerCount >= 2)
                board.AddScore(before * RepeatScore);
            if (counters.contPowerCount >= 3)
                counters.contPowerCount = 0;
        }
        else
        {
            counters.contPowerCount = 0;
        }
        counters.contCandyCount = _repeatsColor && counters.contCandyCount + 1 < 5 ? counters.contCandyCount + 1 : 1;
    }
}
