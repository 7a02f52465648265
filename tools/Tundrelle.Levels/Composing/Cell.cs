namespace Tundrelle.Levels.Composing;

/// <summary>A cell of the level that is being composed.</summary>
/// <param name="column">Its column on the board, after mirroring.</param>
/// <param name="signs">What the grids show on it.</param>
internal sealed class Cell(int row, int column, string signs)
{
    private static readonly int[] s_balloons = [15, 16, 17, 33, 34, 35];

    /// <summary>The covers, with the most layers of each.</summary>
    public static IReadOnlyDictionary<string, int> Covers { get; } = new Dictionary<string, int>
    {
        ["gap"] = 1, ["wire"] = 1, ["walnut"] = 4, ["wafer"] = 1, ["jam"] = 1, ["jam-source"] = 1, ["balloon"] = 6, ["cloud"] = 3, ["tray"] = 1,
    };

    public int Row => row;

    public int Column => column;

    public string Signs { get; } = signs;

    public string? Cover { get; set; } = signs.Contains('#') ? "gap" : null;

    public int CoverLayers { get; set; }

    public int Jelly { get; set; }

    public bool IsEmpty { get; set; } = signs.Contains('_');

    /// <summary>What stands on it in place of a random candy.</summary>
    public Term? Piece { get; set; }

    /// <summary>The colour of its piece; 0 for none.</summary>
    public int Color { get; set; }

    /// <summary>Its code in a level file. Each layer lowers it, even jelly, and some covers have other codes without a candy underneath.</summary>
    public int Code => Cover switch
    {
        "gap" => 0,
        "jam-source" => 2,
        "tray" => 48,
        "balloon" => s_balloons[CoverLayers - 1],
        "cloud" => 49 + CoverLayers,
        "wire" => 41 - Jelly,
        "walnut" => (IsEmpty ? 35 : 17) - 3 * CoverLayers - Jelly,
        "wafer" => (IsEmpty ? 58 : 55) - Jelly,
        "jam" => (IsEmpty ? 38 : 20) - Jelly,
        _ when Jelly > 0 => (IsEmpty ? 46 : 44) - Jelly,
        _ => IsEmpty ? 47 : 46,
    };

    public bool Touches(Cell other) => Math.Abs(Row - other.Row) + Math.Abs(Column - other.Column) == 1;
}
