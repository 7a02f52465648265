using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Ui;

namespace Tundrelle.Play.Soak;

/// <summary>The invariants of a settled board.</summary>
internal static class BoardCheck
{
    /// <summary>The first violation, or null.</summary>
    public static string? FindFault(GamePlay board, GameProcess session)
    {
        var standing = new HashSet<Candy>();
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is { } candy && !standing.Add(candy))
                return $"the candy on {cell} stands on two cells";
            if (cell._Candy is { Object.IsActiveInScene: false })
                return $"the candy on {cell} does not show";
        }
        var spare = board._GarbageList.ToHashSet();
        if (spare.Count < board._GarbageList.Count)
            return "a spare candy is in stock twice";
        if (spare.Overlaps(standing))
            return "a candy on the board is in stock too";
        int made = session._CandyRoot.Children.Count + session._GarbaseRoot.Children.Count;
        if (made != standing.Count + spare.Count)
            return $"of {made} candies {standing.Count} stand on the board and {spare.Count} are in stock";
        if (board.Cells.Sum(static cell => cell.JellyLayers) is var jelly && jelly != board.Counters.jellyCounter)
            return $"the board holds {jelly} layers of jelly, the counter says {board.Counters.jellyCounter}";
        if (board.Cells.Sum(static cell => cell.StoneLayers) is var walnuts && walnuts != board.Counters.stoneCounter)
            return $"the board holds {walnuts} layers of walnuts, the counter says {board.Counters.stoneCounter}";
        if (board.Elements.Present.Select(static element => element.FindFault()).FirstOrDefault(static fault => fault is not null) is { } fault)
            return fault;
        if (board.Pending.IsBusy && InputController.canInput && !board.Outcome.askedOnce)
            return "the input gate is open while work is pending";
        if (board.Cells.FirstOrDefault(IsMiddleOfLine) is { } line)
            return $"the line through {line} is left standing";
        if (board.Cells.FirstOrDefault(cell => IsPassedBy(board, cell)) is { } hole)
            return $"{hole} stays empty below a candy";
        // Board objects have their own ways of keeping candies from a cell.
        if (board.Elements.Any)
            return null;
        var fed = Fed(board);
        return board.Cells.FirstOrDefault(cell => cell._Candy is null && fed.Contains(cell)) is { } empty ? $"{empty} stays empty" : null;
    }

    private static bool IsMiddleOfLine(BlockManager cell)
        => LinesUp(cell, cell._LeftAdjacentBlock) && LinesUp(cell, cell._RightAdjacentBlock)
            || LinesUp(cell, cell._UpAdjacentBlock) && LinesUp(cell, cell._DownAdjacentBlock);

    private static bool LinesUp(BlockManager cell, BlockManager? other)
        => CanLineUp(cell) && CanLineUp(other) && cell._Candy!.Matches(other!._Candy!);

    /// <summary>A slice may stand in a line: a tap changes its colour without a match.</summary>
    private static bool CanLineUp(BlockManager? cell)
        => cell is { _BlockType.CanMatch: true, _Candy.Kind: not (CandyKind.ColorBomb or CandyKind.ObjectA) and var kind } && kind.Has(Trait.Matches);

    /// <summary>Is the cell empty although what stands right above it, or above on either side, could move in?</summary>
    private static bool IsPassedBy(GamePlay board, BlockManager cell)
    {
        return cell is { _Candy: null, _BlockType.IsPlayable: true } && !board.IsCovered(cell)
            && (Falls(cell._UpAdjacentBlock) || Slides(cell._LeftUpperAdjacentBlock) || Slides(cell._RightUpperAdjacentBlock));

        bool Falls(BlockManager? from) => IsLoose(from) && from!.TeleportExit is null && !board.HasFloor(from);

        bool Slides(BlockManager? from) => IsLoose(from) && !board.checkForStickBlock(cell, from);

        static bool IsLoose(BlockManager? from)
            => from is { _BlockType.IsPlayable: true, _Candy.Kind: var kind } && !kind.Has(Trait.StopsFalls | Trait.FallenPast);
    }

    /// <summary>The cells that candies can reach: straight from above, or past an obstacle from the side.</summary>
    private static HashSet<BlockManager> Fed(GamePlay board)
    {
        var fed = new HashSet<BlockManager>();
        foreach (var cell in board.Cells.Where(static cell => cell._BlockType.IsPlayable))
        {
            var above = cell._UpAdjacentBlock;
            while (above is { _BlockType.IsGap: true })
                above = above._UpAdjacentBlock;
            if (above is null || fed.Contains(above)
                || cell._LeftUpperAdjacentBlock is { } left && fed.Contains(left)
                || cell._RightUpperAdjacentBlock is { } right && fed.Contains(right))
            {
                fed.Add(cell);
            }
        }
        return fed;
    }
}
