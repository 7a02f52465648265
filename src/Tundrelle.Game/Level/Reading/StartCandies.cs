using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>Turns the candies of a new board into the specials and objects that the level names.</summary>
internal static class StartCandies
{
    public static void Place(LevelGrid grid, GamePlay board)
    {
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is not { } candy)
                continue;
            int id = grid[cell._RowID, cell._ColumnID].Candy;
            if (Of(id) is { } special)
                board.Start(board.AddPowerEffectToCandy(cell, special.Type, candyNo: special.Color, isFromLevelStart: true));
            else if (Catalogue.OfFileId(id) is var element and >= 0)
                board.Elements.Get(element).Place(cell, candy, id);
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
