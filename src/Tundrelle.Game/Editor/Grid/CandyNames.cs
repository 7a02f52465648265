using System.Collections.Frozen;
using Tundrelle.Game.Board.Elements;

namespace Tundrelle.Game.Editor.Grid;

/// <summary>The numbers of a level's candy rows, and what designers call them.</summary>
public static class CandyNames
{
    private const int FirstColoredSpecial = 55;
    private const int SharedColor = 19;

    private static readonly string[] s_specials = ["stripe across", "stripe up", "wrapped"];

    /// <summary>Families of seven consecutive numbers, by the first.</summary>
    private static readonly (int First, string Name)[] s_families =
    [
        (1, "candy"), (21, "mixer"), (29, "plus"), (42, "key"), (76, "object B"), (83, "object A"), (92, "cherry"), (100, "ice bag"),
        (116, "counter"), (124, "candy bag"), (132, "butterfly"), (139, "big counter"), (146, "mover"), (155, "mystery"), (167, "charger"),
    ];

    private static readonly FrozenDictionary<int, string> s_singles = new Dictionary<int, string>
    {
        [0] = "Random", [8] = "Colour bomb", [9] = "Licorice", [10] = "Mine", [11] = "Rock", [12] = "Frog", [13] = "Stripe across",
        [14] = "Stripe up", [15] = "Wrapped", [16] = "Wrapped T", [17] = "Added time", [18] = "Added moves", [SharedColor] = "Shared colour",
        [28] = "Plus", [49] = "Ingredient", [51] = "Positive bug", [52] = "Negative bug", [53] = "Positive egg", [54] = "Negative egg",
        [90] = "Painter", [91] = "Flower", [99] = "Party pack", [107] = "Doll", [108] = "Water drop", [109] = "Open fridge",
        [110] = "Closed fridge", [115] = "Filler", [123] = "Star", [131] = "Licorice 2", [153] = "Jar", [154] = "Pretzel", [162] = "Cage",
        [165] = "Double counter", [166] = "Jawbreaker",
    }.ToFrozenDictionary();

    /// <summary>The names of the colours 1 to 7.</summary>
    public static IReadOnlyList<string> Colors { get; } = ["Blue", "Orange", "Chocolate", "Yellow", "Green", "Red", "Pink"];

    /// <summary>Every number that means something to the game, ascending.</summary>
    public static IReadOnlyList<int> All { get; } = [.. Enumerable.Range(0, Catalogue.HighestFileId + 1).Where(static id => Find(id) is not null)];

    public static string Of(int id) => Find(id) ?? "Unused";

    private static string? Find(int id)
    {
        if (id - FirstColoredSpecial is >= 0 and < 3 * Candy.Colors and var special)
            return $"{Colors[special / 3]} {s_specials[special % 3]}";
        var (first, name) = Array.Find(s_families, family => id >= family.First && id < family.First + Candy.Colors);
        return name is null ? s_singles.GetValueOrDefault(id) : $"{Colors[id - first]} {name}";
    }
}
