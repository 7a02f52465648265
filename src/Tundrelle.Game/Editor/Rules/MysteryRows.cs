using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>What a mystery can open to.</summary>
internal static class MysteryRows
{
    /// <summary>The mixer of the candy's own colour; those of the seven colours follow.</summary>
    public const int FirstMixer = 33;
    public const int PartyPack = 41;

    /// <summary>Among the candies the three specials of one colour stand together.</summary>
    private const int BlueStripeAcross = 55;
    private const int BlueStripeUp = 56;
    private const int BlueWrapped = 57;
    private const int SpecialsOfAColor = 3;

    private static readonly string[] s_colors = ["Normal", "Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"];

    public static IReadOnlyList<ListRow> Positive { get; } =
    [
        .. Family(0, "Balloon", 1),
        ListRows.OfCandy(8, "Rainbow Balloon", CandyIds.ColorBomb),
        .. Family(9, "StripeR", BlueStripeAcross, SpecialsOfAColor),
        .. Family(17, "Bomb", BlueWrapped, SpecialsOfAColor),
        .. Family(FirstMixer, "HonCom", CandyIds.BlueMixer),
        ListRows.OfCandy(PartyPack, "Party Pack", CandyIds.PartyPack),
        .. Family(66, "plus", CandyIds.BluePlus).Select(static row => row.Id == 69 ? row with { Label = "Purpe plus" } : row),
        .. Family(74, "StripeH", BlueStripeAcross, SpecialsOfAColor),
        .. Family(82, "StripeV", BlueStripeUp, SpecialsOfAColor),
    ];

    public static IReadOnlyList<ListRow> Negative { get; } =
    [
        .. ListRows.Spaces.Take(29).Select(static row => row.Id switch
        {
            20 => new(row.Id, "Shell", row.Icon),
            28 => new(row.Id, "2LayerShell", row.Icon),
            _ => row with { Note = "" },
        }),
    ];

    /// <summary>Eight outcomes: the first keeps the candy's colour.</summary>
    private static IEnumerable<ListRow> Family(int first, string word, int blue, int stride = 1) => s_colors.Select(
        (color, i) => ListRows.OfCandy(first + i, $"{color} {word}", i == 0 ? LevelCell.RandomCandy : blue + stride * (i - 1)));
}
