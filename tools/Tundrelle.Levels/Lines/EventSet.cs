namespace Tundrelle.Levels.Lines;

/// <summary>The five or ten levels of one level tournament.</summary>
/// <param name="Group">The group of players that it is for, from 1.</param>
/// <param name="Part">Its number among the sets of its length in that group.</param>
public sealed record EventSet(int Group, int Part, int Length)
{
    /// <summary>Tournaments open after this level, so even the first group knows its elements.</summary>
    private const int OpensAfter = 30;

    /// <summary>The level of the map at which each group begins.</summary>
    public static IReadOnlyList<int> GroupStarts { get; } = [1, 161, 501, 1221, 2501];

    public static IReadOnlyList<EventSet> All { get; } =
    [
        .. from number in Enumerable.Range(1, GroupStarts.Count)
           from length in (int[])[5, 10]
           from part in (int[])[1, 2]
           select new EventSet(number, part, length),
    ];

    /// <param name="isRepeat">The levels of a repeat run, which have the same difficulties.</param>
    public IEnumerable<Slot> Slots(bool isRepeat) => Enumerable.Range(1, Length).Select(number => new Slot(
        $"{number}_{Length}-p{Part}-s{Group}{(isRepeat ? "-upper" : "")}", number, Math.Max(OpensAfter, GroupStarts[Group - 1]),
        (number % 5) switch { 0 => Difficulty.Hard, 1 => Difficulty.EasyMedium, _ => Difficulty.Medium }));
}
