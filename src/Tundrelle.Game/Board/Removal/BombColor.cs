namespace Tundrelle.Game.Board.Removal;

/// <summary>While a power of the player is at work, a colour bomb that it sets off takes a colour that the level asks for.</summary>
internal static class BombColor
{
    /// <summary>
    /// Draws one of the open orders and takes its colour from a plain candy on the board. An order's number is its colour
    /// less one; candies of the number itself count too. The lowest row that has one decides.
    /// </summary>
    public static void Choose(GamePlay board, Candy bomb)
    {
        if (board.Rules.orderNo.Count == 0)
            return;
        int wanted = board.World.Rules.Pick(board.Rules.orderNo);
        foreach (var row in board._BlockList)
        {
            if (row.Find(Fits) is { } cell)
                bomb.Color = cell._Candy!.Color;
        }

        bool Fits(BlockManager cell)
            => cell._BlockType == CellCode.Plain && cell._Candy is { IsPlain: true } candy
                && (candy.Color == wanted + 1 || candy.Color == wanted);
    }
}
