using Tundrelle.Game.Board.Elements.Snow;

namespace Tundrelle.Game.Board.Elements.Yeti;

/// <summary>Where the yeti may throw.</summary>
internal static class YetiTargets
{
    /// <summary>A small yeti needs a plain candy, snow a cell outside the frozen lines. Failing that, he aims at specials.</summary>
    public static List<BlockManager> SelectBlockForYetiAttack(GamePlay board, Snowball ball)
    {
        if (board.Forced.SnowballAt is { } place && board.CellAt(place.Row, place.Column) is { } forced)
            return [forced];
        var snow = board.Elements.Get<SnowElement>();
        List<BlockManager> validBlockList = [.. board.Cells.Where(ball == Snowball.SmallYeti ? HoldsPlainCandy : IsFreeOfSnow)];
        return validBlockList.Count > 0 ? validBlockList : [.. board.Cells.Where(HoldsSpecial)];

        bool IsFreeOfSnow(BlockManager cell)
            => cell._BlockType.HasGround && cell.Find<SnowCover>() is null && !snow.IsRowFrozen(cell) && !snow.IsColumnFrozen(cell);

        bool HoldsSpecial(BlockManager cell) => IsOpen(cell) && !snow.IsColumnFrozen(cell)
            && cell._Candy?.Kind is CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Wrapped or CandyKind.Plus;
    }

    private static bool HoldsPlainCandy(BlockManager cell) => IsOpen(cell) && cell._Candy is { IsPlain: true };

    private static bool IsOpen(BlockManager cell) => cell._BlockType.IsPlayable && cell._BlockType != CellCode.PlainEmpty;
}
