using Tundrelle.Levels.Parts;

namespace Tundrelle.Levels.Composing;

/// <summary>Colours the candies as drawn. A large field of two colours gets slanting bands of a fifth, or it would look like a chessboard.</summary>
internal static class Picture
{
    private const int LargestPlainField = 12;
    private const int BandEvery = 3;
    private const int BandSlot = 4;

    public static void Paint(Sketch sketch)
    {
        // The place of each drawn colour in the palette; two that stand side by side there make a field.
        var slots = new Dictionary<Spot, int>();
        foreach (var cell in sketch.Cells.Where(static cell => cell.Signs.Any(char.IsAsciiDigit)))
            slots[new(cell.Row, cell.Column)] = cell.Signs.First(char.IsAsciiDigit) - '1';
        foreach (var field in Outline.Patches(slots.Keys, (one, other) => slots[one] / 2 == slots[other] / 2))
        {
            if (field.Count > LargestPlainField)
                field.FindAll(IsOnBand).ForEach(spot => slots[spot] = BandSlot);
        }
        foreach (var cell in sketch.Cells)
            cell.Color = slots.TryGetValue(new(cell.Row, cell.Column), out int slot) ? sketch.Palette.ElementAtOrDefault(slot) : 0;

        // They meet in the middle, so that both sides stay alike.
        bool IsOnBand(Spot spot) => (spot.Row + Math.Abs(2 * spot.Column - (sketch.Rows[0].Length - 1)) / 2) % BandEvery == 0;
    }
}
