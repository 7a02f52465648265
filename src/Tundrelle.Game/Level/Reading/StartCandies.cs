using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Turns the candies of a new board into the specials and objects that the level names.</summary>
internal static class StartCandies
{
    /// <summary>Can the board bring this candy of a level file to life?</summary>
    public static bool IsKnown(int candy) => Of(candy) is not null || candy is < 8 or 19 or 20 or >= 36 and <= 41 or 50 or >= 111 and <= 114 or 163 or 164;

    public static void Place(LevelGrid grid, GamePlay board)
    {
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is null || Of(grid[cell._RowID, cell._ColumnID].Candy) is not { } special)
                continue;
            board.Start(board.AddPowerEffectToCandy(cell, special.Type, candyNo: special.Color, isFromLevelStart: true));
        }
    }

    /// <summary>The special and its colour: 0 keeps the candy's own, -1 is any of the level's.</summary>
    private static (SpecialType Type, int Color)? Of(int candy) => candy switch
    {
        8 => (SpecialType.ColorBomb, 0),
        13 => (SpecialType.StripeSide, 0),
        14 => (SpecialType.StripeUp, 0),
        15 or 16 => (SpecialType.Wrapped, 0),
        28 => (SpecialType.Plus, -1),
        >= 29 and <= 35 => (SpecialType.Plus, candy - 28),
        >= 55 and <= 75 => (((candy - 55) % 3) switch
        {
            0 => SpecialType.StripeSide,
            1 => SpecialType.StripeUp,
            _ => SpecialType.Wrapped,
        }, 1 + (candy - 55) / 3),
        _ => null,
    };
}
