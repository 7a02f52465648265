using System.Collections.Frozen;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements;

/// <summary>All elements of the game, found by their base class, and which of them each code of a level file belongs to.</summary>
public static class Catalogue
{
    /// <summary>One blank instance of each, by name. They describe their element and belong to no board.</summary>
    public static IReadOnlyList<Element> All { get; } =
    [
        .. typeof(Element).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(Element)) && !type.IsAbstract)
            .OrderBy(static type => type.Name, StringComparer.Ordinal)
            .Select(static type => (Element)Activator.CreateInstance(type)!),
    ];

    private static readonly FrozenDictionary<int, int> s_byFileId = Index("number in level files", static element => element.FileIds);
    private static readonly FrozenDictionary<int, int> s_byCellCode = Index("cell code", static element => element.CellCodes);
    private static readonly FrozenDictionary<int, int> s_byTopKind =
        Index("number among the things from the top", static element => element.TopKinds.Select(static kind => kind.Id));

    private static readonly FrozenDictionary<int, TopRule> s_topRules =
        All.SelectMany(static element => element.TopKinds).ToFrozenDictionary(static kind => kind.Id, static kind => kind.Rule);

    private static readonly (GoalLook Look, int Element)[] s_goals =
        [.. All.SelectMany(static (element, index) => element.Goals.Select(look => (look, index)))];

    /// <summary>No candy of a level file has a higher number.</summary>
    internal static int HighestFileId { get; } = s_byFileId.Keys.Max();

    /// <summary>How an element shows a goal; null for the goals that belong to none.</summary>
    public static GoalLook? LookOf(LevelGoal goal) => Array.Find(s_goals, entry => entry.Look.Goal == goal).Look;

    /// <summary>A goal's icon in the one colour that its pieces have in a level; null when they differ, or have none.</summary>
    public static string? ColoredPictureOf(LevelGoal goal, LevelDocument level)
        => LookOf(goal)?.InColor is { } inColor && ColorsIn(level, goal) is [var only] ? inColor(only) : null;

    /// <summary>The colours of a level's pieces for a goal that collects them by colour; none for other goals.</summary>
    public static int[] ColorsIn(LevelDocument level, LevelGoal goal)
        => Array.Find(s_goals, entry => entry.Look.Goal == goal) is ({ InColor: not null }, var element) ? All[element].ColorsIn(level) : [];

    /// <summary>How many things a level can give towards a goal of an element; null when play may bring more, or for another goal.</summary>
    public static int? SupplyIn(LevelDocument level, LevelGoal goal)
        => Array.Find(s_goals, entry => entry.Look.Goal == goal) is ({ }, var element) ? All[element].SupplyIn(level) : null;

    /// <summary>The positions in <see cref="All"/> of the elements that a level holds or asks for.</summary>
    internal static SortedSet<int> In(LevelDocument level)
    {
        var found = new SortedSet<int>();
        foreach (var row in level.Grid.Cells)
        {
            foreach (var cell in row)
            {
                found.Add(OfCellCode(cell.Code));
                found.Add(OfFileId(cell.Candy));
            }
        }
        foreach (var entry in level.TopEntries)
            found.Add(OfTopKind(entry.Kind));
        foreach (var (look, element) in s_goals)
        {
            if (level.Objectives.Asks(look.Goal))
                found.Add(element);
        }
        for (int i = 0; i < All.Count; i++)
        {
            if (All[i].IsIn(level))
                found.Add(i);
        }
        found.Remove(-1);
        return found;
    }

    /// <summary>The position in <see cref="All"/> of the element that has this number, or -1.</summary>
    internal static int OfFileId(int id) => s_byFileId.GetValueOrDefault(id, -1);

    internal static int OfCellCode(int code) => s_byCellCode.GetValueOrDefault(code, -1);

    internal static int OfTopKind(int kind) => s_byTopKind.GetValueOrDefault(kind, -1);

    internal static TopRule RuleOf(int topKind) => s_topRules.GetValueOrDefault(topKind);

    /// <summary>Fails when two elements claim one number, and names both.</summary>
    private static FrozenDictionary<int, int> Index(string what, Func<Element, IEnumerable<int>> numbers)
    {
        var owners = new Dictionary<int, int>();
        for (int i = 0; i < All.Count; i++)
        {
            foreach (int number in numbers(All[i]))
            {
                if (!owners.TryAdd(number, i))
                    throw new InvalidOperationException($"The {what} {number} of {All[i].GetType().Name} belongs to {All[owners[number]].GetType().Name}.");
            }
        }
        return owners.ToFrozenDictionary();
    }

    /// <summary>The position of an element in <see cref="All"/>.</summary>
    internal static class Of<T> where T : Element
    {
        public static readonly int Index = All.TakeWhile(static element => element.GetType() != typeof(T)).Count();
    }
}
