using System.Globalization;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Game.Screens.Tips;

/// <summary>Which level shows which loading tip: one row "level,tip" on each line.</summary>
public sealed class TipTable
{
    public const int LastTip = 42;

    private const int ShortestRow = 3;

    private readonly Dictionary<int, int> _tips = [];
    private readonly List<ContentFault> _faults = [];

    /// <summary>Replaces the table in a special episode.</summary>
    public static TipTable SpecialEpisode { get; } = Of(
        (1, [18]), (7, [8]), (8, [11, 22]), (10, [3, 6, 14]), (11, [15]), (15, [21]), (16, [10]), (18, [8, 24]), (19, [4]),
        (31, [2, 7, 9, 13, 17, 20]), (36, [5, 12, 16, 19, 25]), (39, [1, 23]));

    /// <summary>The rows that were passed over.</summary>
    public IReadOnlyList<ContentFault> Faults => _faults;

    public static TipTable Load(GameContent content) => content.Files.Parsed("LevelTables/LoadingTips", Read) ?? new TipTable();

    public static TipTable Read(string text, string file)
    {
        var table = new TipTable();
        foreach (var (index, line) in text.Split('\n').Index())
        {
            string row = line.Trim();
            if (row.Length >= ShortestRow && table.AddRow(row) is { } fault)
                table._faults.Add(new ContentFault(file, index + 1, fault));
        }
        return table;
    }

    public static bool IsTip(int id) => id is >= 1 and <= LastTip;

    /// <summary>The lowest of the level's tips; null when no row names the level.</summary>
    public int? TipOf(int level) => _tips.TryGetValue(level, out int tip) ? tip : null;

    private static TipTable Of(params (int Tip, int[] Levels)[] rows)
    {
        var table = new TipTable();
        foreach (var (tip, levels) in rows)
            Array.ForEach(levels, level => table.Add(level, tip));
        return table;
    }

    private static int? Number(string field) => int.TryParse(field, CultureInfo.InvariantCulture, out int number) ? number : null;

    /// <returns>What is wrong with the row; null when it was added.</returns>
    private string? AddRow(string row)
    {
        if (row.Split(',') is not [var first, var second, ..] || Number(first) is not { } level || Number(second) is not { } tip)
            return $"'{row}' is not a level and a tip";
        if (!IsTip(tip))
            return $"there is no tip {tip}";
        Add(level, tip);
        return null;
    }

    private void Add(int level, int tip) => _tips[level] = Math.Min(tip, TipOf(level) ?? tip);
}
