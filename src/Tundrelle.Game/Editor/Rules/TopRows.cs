using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Editor.Lists.CandyIds;
using static Tundrelle.Game.Editor.Lists.ListRows;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The kinds that can fall in from the top, and what a new entry of each starts with.</summary>
internal static class TopRows
{
    public const int UsualCount = 3;
    public const int UsualInterval = 10;

    /// <summary>Its interval counts the steps of a cascade.</summary>
    public const int DropByCascade = 62;

    private const int WaterDrop = 108;
    private const int Pretzel = 154;

    public static IReadOnlyList<ListRow> All { get; } =
    [
        OfCandy(0, "Rainbow", ColorBomb), OfCandy(1, "Tin", Tin), OfCandy(63, "Tin Auto", Tin), OfCandy(3, "Rock", 11), OfCandy(4, "SpecialRock", 12),
        OfCandy(5, "Stripe H", RedStripeAcross), OfCandy(6, "Stripe V", RedStripeUp), OfCandy(7, "Wrap", RedWrapped), OfCandy(9, "Square", BluePlus),
        OfCandy(10, "Move Add", AddedMoves),
        .. Family(12, BlueMixer, "ClrBlst", ["Blue", "Orng", "Prpl", "Ylow", "Gren", "Red", "Pnk"]),
        OfCandy(44, "Cookie", 91), OfCandy(53, "Doll", 107), OfCandy(52, "Partypack", PartyPack),
        OfCandy(61, "drop", WaterDrop), OfCandy(DropByCascade, "drop Auto", WaterDrop),
        .. AsIceCreams(Family(45, 1, "Yogurt ", ["B", "O", "C", "Y", "G", "R", "P"])),
        .. Family(64, BlueCounter, "Counter"),
        .. Family(71, BlueCandyBag, "CandyBag", ["Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"]),
        OfCandy(78, "2 Layer Tin", TwoLayerTin), OfCandy(79, "2  L  Tin Auto", TwoLayerTin),
        .. Family(80, 1, "BunchOf", ["Blue", "Orng", "Choclte", "Yellow", "Green", "Red", "Pink"]),
        .. Family(87, BlueBigCounter, "CounterBig"),
        OfCandy(94, "PretzelJar", Jar), OfCandy(95, "Pretzel", Pretzel), OfCandy(96, "Pretzel Auto", Pretzel),
        .. Family(19, BlueMystery, "Mystery"),
        OfCandy(26, "OpenClose", 162), OfCandy(2, "Tin-M", Tin),
        .. AsIceCreams(Family(27, 1, "Yogurt-M")),
        OfCandy(8, "2 Layer Tin-M", TwoLayerTin), OfCandy(11, "Rainbow-M", ColorBomb), OfCandy(34, "Stripe H-M", RedStripeAcross),
        OfCandy(35, "Stripe V-M", RedStripeUp), OfCandy(36, "Wrap-M", RedWrapped), OfCandy(37, "Square-M", BluePlus),
        OfCandy(38, "EMOpen", 109), OfCandy(39, "EMClose", 110), OfCandy(97, "Dbl Counter", DoubleCounter), OfCandy(98, "PowerBreak", 166),
        OfCandy(99, "Ingredient", 49),
    ];

    public static TopEntry Fresh(int kind) => new(kind, UsualCount, [UsualInterval]) { Counters = UsualCounter(kind) is { } counter ? [counter] : [] };

    /// <summary>Cages and fridges have a counter in the file, but no field for it.</summary>
    public static bool HasCounterField(TopEntry entry) => entry.HasCounter && entry.Kind is not (26 or 38 or 39);

    /// <summary>Null for the kinds that have no counter or may leave it empty.</summary>
    public static int? UsualCounter(int kind) => kind switch
    {
        2 or 8 or 11 or (>= 19 and <= 39) or 44 or 53 or (>= 61 and <= 63) or 79 or 98 or > TopEntry.LastOfFirstKinds => 1,
        (>= 12 and <= 18) or 52 or (>= 64 and <= 70) or (>= 80 and <= 93) => 5,
        _ => null,
    };

    /// <param name="endings">Of the seven labels; without them all have the same.</param>
    private static IEnumerable<ListRow> Family(int first, int blue, string label, string[]? endings = null) => CandyNames.Colors.Select((color, i)
        => endings is null ? OfCandy(first + i, label, blue + i) with { Name = $"{color} {label}" } : OfCandy(first + i, label + endings[i], blue + i));

    private static IEnumerable<ListRow> AsIceCreams(IEnumerable<ListRow> family) => family.Select(static (row, i) => row with { Icon = () => IceCream(i + 1) });
}
