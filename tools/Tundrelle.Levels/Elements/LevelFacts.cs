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

    private const int Colors = 7;

    private readonly HashSet<string> _marks;

    public LevelFacts(XElement level, IReadOnlyList<ElementInfo> table)
    {
        _marks = LevelMarks.Of(level);
        Met = [.. table.Where(element => element.Marks.Overlaps(_marks)).OrderByDescending(static element => element.FirstLevel)];
        Held = [.. Met.Where(element => _marks.Any(mark => !LevelMarks.IsHazard(mark) && element.Marks.Contains(mark)))];
        HasMoveIntervals = s_byMoves.Any(_marks.Contains) || level.Element("SwipeMode")?.Value == "0";
        Goal = string.Join(' ', _marks.Where(LevelMarks.IsGoal).Select(static mark => mark[0] == 'O' && int.Parse(mark[1..]) < Colors ? "candy" : mark).Distinct().Order());
    }

    /// <summary>The elements on its board or dropping in, the latest to be introduced first.</summary>
    public IReadOnlyList<ElementInfo> Held { get; }

    /// <summary>Those, and the ones that hazards may bring.</summary>
    public IReadOnlyList<ElementInfo> Met { get; }

    /// <summary>The first level on which all of them are known.</summary>
    public int FirstLevel => Met is [var latest, ..] ? latest.FirstLevel : 1;

    /// <summary>Equal for levels that ask for the same kinds of things, whatever their colours and counts.</summary>
    public string Goal { get; }

    /// <summary>The map symbol of the latest element that it asks for; null when none has one.</summary>
    public string? Symbol => Held.FirstOrDefault(element => element.Symbol is not null && IsAsked(element))?.Symbol;

    private bool HasMoveIntervals { get; }

    /// <summary>Why no level may be like this, wherever it stands; null when it may.</summary>
    public string? Flaw => FirstLevel == ElementInfo.Never ? $"no level may hold {Met[0].Name}"
        : Held.Count > MostElements ? $"more than {MostElements} elements: {string.Join(", ", Held.Select(static element => element.Name))}"
        : _marks.Contains("<TotalTime>") && HasMoveIntervals ? "a timed level has something that acts by moves"
        : null;

    private bool IsAsked(ElementInfo element) => element.Marks.Where(LevelMarks.IsGoal).ToList() is var goals && (goals.Count == 0 || goals.Exists(_marks.Contains));
}
