using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Numbers;

/// <summary>A weighted list of a level, ready to draw from. Entries without a chance share what the others leave of 100.</summary>
public sealed class Odds
{
    private readonly WeightedId[] _entries;

    public Odds(IReadOnlyList<WeightedId> entries)
    {
        int open = entries.Count(static entry => entry.Percent == WeightedId.Unset);
        float left = 100 - entries.Where(static entry => entry.Percent != WeightedId.Unset).Sum(static entry => entry.Percent);
        _entries = [.. entries.Select(entry => entry.Percent == WeightedId.Unset ? entry with { Percent = left / open } : entry)];
    }

    public bool IsEmpty => _entries.Length == 0;

    public int First => _entries[0].Id;

    /// <summary>Null when the list is empty, or the roll falls into what its chances leave of 100.</summary>
    public int? Draw(Chance chance)
    {
        if (IsEmpty)
            return null;
        int roll = chance.Range(0, 100);
        float sum = 0;
        foreach (var entry in _entries)
        {
            sum += entry.Percent;
            if (roll < sum)
                return entry.Id;
        }
        return null;
    }

    /// <summary>A draw without a result takes any entry; an empty list any number from <paramref name="low"/> to <paramref name="high"/>.</summary>
    public int DrawOrAny(Chance chance, int low, int high) => Draw(chance) ?? (IsEmpty ? chance.Range(low, high + 1) : chance.Pick(_entries).Id);

    /// <summary>A draw without a result takes the first entry; an empty list any number from <paramref name="low"/> to <paramref name="high"/>.</summary>
    public int DrawOrFirst(Chance chance, int low, int high) => Draw(chance) ?? (IsEmpty ? chance.Range(low, high + 1) : First);
}
