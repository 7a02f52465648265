using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// Decides what a swap does. Two specials swapped together have their show; a special against a plain candy fires in the
/// line it lands in; otherwise each of the two cells makes its match. A swap that achieves nothing goes back.
/// </summary>
internal sealed class SwapResolution(GamePlay board)
{
    private static readonly KindSet s_normal = KindSet.Of(
        0, 5, 6, 7, 12, 14, 16, 17, 19, 22, 24, 27, 28, 29, 35, 37, 39, 40, 43, 46);

    private const int LineScore = 60;
    private const int RepeatScore = 200;

    public IEnumerator<Wait> Run(List<BlockManager> cells, bool swapsBack)
    {
        board.Turn.shouldGenerateSquareMatch = true;
        board.Work.isFromSwipe = true;
        board.Counters.match3Counts++;
        var first = cells[0]._Candy!.Kind;
        var second = cells[1]._Candy!.Kind;

        if (s_normal.Contains(first) || s_normal.Contains(second))
        {
            bool found = false;
            bool made = false;
            bool sameColor = false;
            foreach (var cell in cells)
            {
                if (cell._Candy is not { } candy || candy.Kind == CandyKind.ColorBlast)
                    continue;
                var match = board.GetAllMatchedAdjacentCandys(cell);
                if (match.Count == 0)
                    continue;
                found = true;
                swapsBack = false;
                var special = SpecialOf(match);
                if (match.Count == 1 && match[0].Count == 2)
                {
                    board.AddScore(LineScore);
                    match[0].Add(cell);
                }
                else
                {
                    made = true;
                    if (special != SpecialType.None)
                        yield return board.Start(board.AddPowerEffectToProperCandy(cell, special, match, isSwipe: true));
                }
                foreach (var list in match)
                {
                    if (list.Count > 0 && list[0]._Candy is { } removed)
                    {
                        sameColor |= board.Counters.lastCandyBreak == removed.Color;
                        board.Counters.lastCandyBreak = removed.Color;
                    }
                    board.addToMatchedBlock(list, checkForAdjacent: true, matchFromSwiped: 1, isFromHammer: false);
                    yield return board.Start(board.UpdateMatchBlocks());
                }
            }
            if (found)
                CountRepeats(made, sameColor);
        }
        yield return board.Start(End(cells, swapsBack));
    }

    /// <summary>The special that a shape makes after a swap.</summary>
    private SpecialType SpecialOf(List<List<BlockManager>> match)
    {
        bool square = board.Turn.generateSquareMatch;
        if (match.Count == 2)
            return square ? SpecialType.Plus : match.Exists(static list => list.Count > 3) ? SpecialType.ColorBomb : SpecialType.Wrapped;
        return match[0].Count switch
        {
            3 => square ? SpecialType.Plus : (SpecialType)board.Work.TouchSwipeDirection,
            4 => square ? SpecialType.Plus : SpecialType.ColorBomb,
            5 => square ? SpecialType.Plus : SpecialType.None,
            6 => SpecialType.ColorBomb,
            _ => SpecialType.None,
        };
    }

    /// <summary>Moves in a row that make specials, or remove the same colour, are worth more.</summary>
    private void CountRepeats(bool made, bool sameColor)
    {
        var counters = board.Counters;
        if (made)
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
        counters.contCandyCount = sameColor && counters.contCandyCount + 1 < 5 ? counters.contCandyCount + 1 : 1;
    }

    private IEnumerator<Wait> End(List<BlockManager> cells, bool swapsBack)
    {
        if (board.Work.affectedColumns.Count > 0)
        {
            yield return board.Start(board.CheckAllAffectedColumns(finishMove: true));
        }
        else if (!swapsBack)
        {
            board.Start(board.afterMove(countMove: false, affected: true));
        }
        else
        {
            board.PlayClip(GamePlaySounds.WrongMatchClip);
            yield return Wait.Seconds(0.1f);
            board.Start(board.SwipeThisCandys(cells[0], cells[1], doCheckForMatch: false, doReswipe: false));
        }
    }
}
