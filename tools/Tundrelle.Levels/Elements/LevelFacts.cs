using System.Xml.Linq;

namespace Tundrelle.Levels.Elements;

/// <summary>What a level file holds and asks for, in the terms of the table of elements.</summary>
public sealed class LevelFacts
{
    public const int MostElements = 3;

    /// <summary>Marks of things that act every so many moves, which a timed level does not count.</summary>
    private static readonly string[] s_byMoves =
    [
        "<FromTop>", "<RockCounter>", "<counterObj>", "<counterBigObj>", "<IceCreamFillerInterval>", "<topMovingObj>", "<bottomMovingObj>",
        "<MoveAddValue>", "G8", "G10", "F109", "F110",
    ];

    private readonly XElement _level;
    private readonly HashSet<string> _marks;

    public LevelFacts(XElement level, IReadOnlyList<ElementInfo> table)
    {
        (_level, _marks) = (level, LevelMarks.Of(level));
        Met = [.. table.Where(element => element.Marks.Overlaps(_marks)).OrderByDescending(static element => element.FirstLevel)];
        Held = [.. Met.Where(element => _marks.Any(mark => !LevelMarks.IsHazard(mark) && element.Marks.Contains(mark)))];
        Goal = string.Join(' ', _marks.Where(LevelMarks.IsGoal).Select(static mark => IsColorOrder(mark) ? "candy" : mark).Distinct().Order());
    }

    /// <summary>The elements on its board or dropping in, the latest to be introduced first.</summary>
    public IReadOnlyList<ElementInfo> Held { get; }

    /// <summary>Those, and the ones that hazards may bring.</summary>
    public IReadOnlyList<ElementInfo> Met { get; }

    /// <summary>The first level on which all of them are known.</summary>
    public int FirstLevel => Met is [var latest, ..] ? latest.FirstLevel : 1;

    /// <summary>Equal for levels that ask for the same kinds of things, whatever their colours and counts.</summary>
    public string Goal { get; }

    public bool IsTimed => _marks.Contains("<TotalTime>");

    /// <summary>It orders plain candies of some colour.</summary>
    public bool OrdersColor => _marks.Any(IsColorOrder);

    /// <summary>The map symbol of the latest element that it asks for; null when none has one.</summary>
    public string? Symbol => Held.FirstOrDefault(element => element.Symbol is not null && IsAsked(element))?.Symbol;

    /// <summary>Names an order that asks for more than the level can have; null when there is none.</summary>
    public string? Shortage => (
        from order in LevelMarks.Orders(_level)
        from element in Held
        where element.Marks.Contains(order.Mark) && !CanSupply(element, order.Count)
        select $"the level orders more {element.Name} than it has").FirstOrDefault();

    /// <summary>Why no level may be like this, wherever it stands; null when it may.</summary>
    public string? Flaw => FirstLevel == ElementInfo.Never ? $"no level may hold {Met[0].Name}"
        : Held.Count > MostElements ? $"more than {MostElements} elements: {string.Join(", ", Held.Select(static element => element.Name))}"
        : IsTimed && HasMoveIntervals ? "a timed level has something that acts by moves"
        : null;

    private bool HasMoveIntervals => s_byMoves.Any(_marks.Contains) || _level.Element("SwipeMode")?.Value == "0";

    /// <summary>Only what stands on cells and can never drop in is counted; of anything else one is enough, since play may bring more.</summary>
    private bool CanSupply(ElementInfo element, int count)
    {
        var supply = element.Marks.Where(static mark => !LevelMarks.IsGoal(mark)).ToList();
        return supply.TrueForAll(LevelMarks.IsOnCell) ? LevelMarks.OnCells(_level).Count(element.Marks.Contains) >= Math.Max(1, count) : supply.Exists(_marks.Contains);
    }

    private static bool IsColorOrder(string mark) => mark is ['O', >= '0' and <= '6'];

    private bool IsAsked(ElementInfo element) => element.Marks.Where(LevelMarks.IsGoal).ToList() is var goals && (goals.Count == 0 || goals.Exists(_marks.Contains));
}
