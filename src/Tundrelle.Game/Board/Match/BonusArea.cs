using Tundrelle.Game.Board.Numbers;

namespace Tundrelle.Game.Board.Match;

/// <summary>The areas of a board in which a swapped line of three makes a special.</summary>
internal static class BonusArea
{
    public static bool Holds(GamePlay board, BlockManager cell)
    {
        foreach (var area in board.Rules.positiveAreas)
        {
            if (area.Contains(cell))
                return true;
        }
        return false;
    }

    /// <summary>Draws the special by the level's percentages. If they do not reach 100, the rest gives any of the listed specials.</summary>
    public static SpecialType Draw(GamePlay board)
        => (SpecialType)new Odds(board.Level.Prizes.PositiveArea).DrawOrAny(board.World.Rules, (int)SpecialType.StripeUp, (int)SpecialType.ColorBomb);
}
