using Tundrelle.Game.Board.Elements;

namespace Tundrelle.Game.Board.Removal;

/// <summary>While a power of the player is at work, a colour bomb that it sets off takes a colour that the level asks for.</summary>
internal static class BombColor
{
    /// <summary>
    /// Draws a colour that an element wishes for, or else an open order, and takes it from a plain candy on the board. An order's
    /// number is its colour less one; candies of the number itself count too. The lowest row that has one decides.
    /// </summary>
    public static void Choose(GamePlay board, Candy bomb)
    {
        var wishes = new List<int>();
        board.Elements.Do(Sequence.BombColors, wishes);
        if (wishes.Count == 0)
            wishes = board.Rules.orderNo;
        if (wishes.Count == 0)
            return;
        int wanted = board.World.Rules.Pick(wishes);
        foreach (var row in board._BlockList)
        {
            if (row.Find(Fits) is { } cell)
                bomb.Color = cell._Candy!.Color;
        }

        bool Fits(BlockManager cell)
            => cell._BlockType == CellCode.Plain && cell._Candy is { IsPlain: true } candy
                && (candy.Color == wanted + 1 && board.Rules.orderNo.Count > 0 || candy.Color == wanted);
    }
}
