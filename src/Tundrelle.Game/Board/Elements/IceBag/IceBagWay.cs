using Tundrelle.Game.Board.Elements.Shared.Wanderers;

namespace Tundrelle.Game.Board.Elements.IceBag;

/// <summary>Finds the cell to which a full ice bag sinks.</summary>
internal static class IceBagWay
{
    /// <summary>The cell whose candy the bag changes places with; null while something blocks the way.</summary>
    public static BlockManager? Next(GamePlay board, BlockManager cell)
    {
        var exit = cell.TeleportExit;
        if (exit is { _BlockType.IsPlayable: true, _Candy: { } beyond } && !beyond.Kind.Has(Trait.BarsBags) && !board.StickInbetween(cell, exit))
            return exit;
        var below = cell._DownAdjacentBlock;
        var target = below?._Candy is { } candy && !IsPassedOver(candy.Kind) ? below : exit ?? FirstBelow(board, cell);
        return target is { _BlockType.IsPlayable: true, _Candy: { } other } && !other.Kind.Has(Trait.BarsIceBags) && !board.StickInbetween(cell, target)
            ? target : null;
    }

    /// <summary>The first cell further down that holds a candy or ends the search.</summary>
    private static BlockManager? FirstBelow(GamePlay board, BlockManager cell)
    {
        for (int row = cell._RowID + 1; board.CellAt(row, cell._ColumnID) is { } below; row++)
        {
            if (below._Candy is not null || Stops(below._BlockType))
                return below;
        }
        return null;
    }

    /// <summary>The search passes over gaps, thick walnuts, jam, balloons and empty cells with jelly.</summary>
    private static bool Stops(CellCode code)
        => code is { StoneLayers: 1 or 2 } || code.IsWired || code.IsCloud || code.IsWafer || code.Value is CellCode.PlainEmpty or CellCode.Tray;

    private static bool IsPassedOver(CandyKind kind) => kind.Has(Trait.BarsIceBags) || kind.Has(Trait.BarsBags) && !kind.Has(Trait.Swaps);
}
