namespace Tundrelle.Game.Editor.Grid;

/// <summary>The codes of the two cell palettes, and what designers call them.</summary>
public static class CellNames
{
    /// <summary>Not a kind of cell: it sets or clears a teleport marker.</summary>
    public const int Teleport = 60;

    public static IReadOnlyList<int> InUse { get; } =
    [
        46, 0, 47, 43, 42, 41, 40, 39, 48, Teleport, 32, 29, 26, 23, 31, 28, 25, 22, 30, 27, 24, 21,
        15, 16, 17, 33, 34, 35, 50, 51, 52, 58, 57, 56, 38, 37, 36, 2,
    ];

    /// <summary>All other codes; most of them hide a candy under a blocker.</summary>
    public static IReadOnlyList<int> Extra { get; } = [14, 11, 8, 5, 13, 10, 7, 4, 12, 9, 6, 3, 55, 54, 53, 20, 19, 18, 45, 44, 1, 59];

    public static string Of(int code) => code switch
    {
        0 => "Gap",
        1 => "Solid gap",
        2 => "Jam source",
        >= 3 and <= 14 or >= 21 and <= 32 => $"Walnut {((CellCode)code).StoneLayers}{Jelly(((CellCode)code).JellyLayers)}{Hidden(code <= 14)}",
        >= 15 and <= 17 => $"Balloon {code - 14}",
        >= 33 and <= 35 => $"Balloon {code - 29}",
        >= 18 and <= 20 => $"Jam{Jelly(20 - code)}{Hidden(true)}",
        >= 36 and <= 38 => $"Jam{Jelly(38 - code)}",
        >= 39 and <= 41 => $"Wire{Jelly(41 - code)}",
        42 => "Jelly 2",
        43 => "Jelly",
        44 or 45 => $"Empty{Jelly(46 - code)}",
        46 => "Plain",
        47 => "Empty",
        48 => "Ice tray",
        >= 50 and <= 52 => $"Cloud {code - 49}",
        >= 53 and <= 58 => $"Wafer{Jelly(2 - (code - 53) % 3)}{Hidden(code <= 55)}",
        59 => "Star exit",
        Teleport => "Teleport",
        _ => "Unknown",
    };

    private static string Jelly(int layers) => layers switch { 0 => "", 1 => ", jelly", _ => ", jelly 2" };

    private static string Hidden(bool hasCandy) => hasCandy ? ", candy" : "";
}
