using Tundrelle.Game.Board.Elements.Shared.Hazards;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;

namespace Tundrelle.Game.Editor.Lists;

/// <summary>The rows that several lists share.</summary>
public static class ListRows
{
    private const int Tin = 20;

    private static readonly Matrix3x2 s_onLabel = Matrix3x2.CreateScale(0.3f) * Matrix3x2.CreateTranslation(0, -0.2f);

    private static readonly string[] s_spaces =
    [
        "Space", "2s-2j-c", "2s-1j-c", "2s-0j-c", "1s-2j-c", "1s-1j-c", "1s-0j-c", "2s-2j-e", "2s-1j-e", "2s-0j-e", "1s-2j-e", "1s-1j-e", "1s-0j-e",
        "W-2j", "W-1j", "W-0j", "2j-c", "1j-c", "2j-e", "1j-e", "Tin", "6th Layer", "5th Layer", "4th Layer", "3rd Layer", "2nd Layer", "1st Layer",
        "Flower", "2 Layer Tin", "3s-2j-c", "3s-1j-c", "3s-0j-c", "3s-2j-e", "3s-1j-e", "3s-0j-e",
    ];

    /// <summary>The candy colours 1 to 7.</summary>
    public static IReadOnlyList<ListRow> Colors { get; } = [.. CandyNames.Colors.Select(static (name, i) => OfCandy(i + 1, name, i + 1))];

    /// <summary>The five kinds of power, 1 to 5.</summary>
    public static IReadOnlyList<ListRow> Powers { get; } =
    [
        OfCandy(1, "Stripe V", CandyIds.RedStripeUp), OfCandy(2, "Stripe H", CandyIds.RedStripeAcross), OfCandy(3, "Wrap", CandyIds.RedWrapped),
        OfCandy(4, "Rainbow", CandyIds.ColorBomb), OfCandy(5, "Plus", CandyIds.BluePlus),
    ];

    /// <summary>What a counter object, a mystery or the mole can turn a cell into, 0 to 34.</summary>
    public static IReadOnlyList<ListRow> Spaces { get; } = [.. s_spaces.Select(Space)];

    /// <param name="candy">The number in a level's candy rows that shows the kind.</param>
    public static ListRow OfCandy(int id, string label, int candy) => new(id, label, () => BoardIcons.Candy(candy));

    public static Icon IceCream(int color) => new(() =>
    [
        .. Icon.Of($"ice-cream/ice_cream_{color}").Parts,
        .. Icon.Of($"candies/Candy_{color}").Parts.Select(static part => part with { Place = part.Place * s_onLabel }),
    ]);

    private static ListRow Space(string label, int kind) => HazardTable.CodeOf(kind) is { } code
        ? new(kind, label, () => BoardIcons.Cell(code)) { Note = CellNames.Of(code) }
        : OfCandy(kind, label, kind == Tin ? CandyIds.Tin : CandyIds.TwoLayerTin);
}
