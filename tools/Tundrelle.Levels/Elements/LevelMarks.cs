using System.Xml.Linq;

namespace Tundrelle.Levels.Elements;

/// <summary>
/// Lists what a level file holds as short marks: C and a cell code, F and a candy, T and a kind from the top, O and an order,
/// G and an objective, H and a hazard that may come up in play, and the name of each element in angle brackets.
/// </summary>
internal static class LevelMarks
{
    private const int MoleHazards = 30;

    private static readonly string[] s_hazardLists = ["bossAttacksList", "negMysterySurprise", "NegBugSurprise"];

    public static HashSet<string> Of(XElement level)
    {
        HashSet<string> marks =
        [
            .. OnCells(level),
            .. Marked('T', level.Elements("FromTop").Elements("No")),
            .. Marked('O', level.Elements("Orders").Elements("No")),
            .. Marked('H', s_hazardLists.SelectMany(list => level.Elements(list))),
            .. Items(level.Elements("Objectives")).Index().Where(static flag => bool.TryParse(flag.Item, out bool isSet) && isSet)
                .Select(static flag => $"G{flag.Index}"),
            .. level.Elements().Where(static element => element.Value.Length > 0).Select(static element => $"<{element.Name}>"),
        ];
        if (marks.Contains("G8") && !marks.Contains("<bossAttacksList>") && level.Element("BossAttackInterval")?.Value != "0")
            marks.UnionWith(Enumerable.Range(0, MoleHazards).Select(static hazard => $"H{hazard}"));
        return marks;
    }

    /// <summary>The marks of all cells and of what stands on them, with repeats.</summary>
    public static IEnumerable<string> OnCells(XElement level) => Marked('C', level.Descendants("BlockTag")).Concat(Marked('F', level.Descendants("CandyTag")));

    public static IEnumerable<(string Mark, int Count)> Orders(XElement level) => Marked('O', level.Elements("Orders").Elements("No"))
        .Zip(Items(level.Elements("Orders").Elements("Counts")).Select(static count => int.TryParse(count, out int number) ? number : 0));

    public static bool IsOnCell(string mark) => mark[0] is 'C' or 'F';

    public static bool IsGoal(string mark) => mark[0] is 'O' or 'G';

    public static bool IsHazard(string mark) => mark[0] == 'H';

    private static IEnumerable<string> Marked(char kind, IEnumerable<XElement> lists) => Items(lists).Select(item => kind + item);

    private static IEnumerable<string> Items(IEnumerable<XElement> lists)
        => lists.SelectMany(static list => list.Value.Split(',', StringSplitOptions.TrimEntries));
}
