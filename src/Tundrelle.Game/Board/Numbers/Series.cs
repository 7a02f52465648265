namespace Tundrelle.Game.Board.Numbers;

/// <summary>Numbers that are in force one after another; the last one stays. Levels give intervals and counts in this way.</summary>
public sealed class Series(IReadOnlyList<int> numbers)
{
    private int _at;

    public bool IsEmpty => numbers.Count == 0;

    /// <summary>The number in force; 0 when there is none.</summary>
    public int Current => IsEmpty ? 0 : numbers[_at];

    /// <summary>An interval of 0 is never due.</summary>
    public static bool IsDue(int interval, int move) => interval != 0 && move % interval == 0;

    /// <summary>Gives the number in force and goes on to the next.</summary>
    public int Take()
    {
        int taken = Current;
        _at = Math.Min(_at + 1, Math.Max(0, numbers.Count - 1));
        return taken;
    }

    /// <summary>Is the interval in force due at this move? Then the next one takes over.</summary>
    public bool TakeIfDue(int move)
    {
        if (!IsDue(Current, move))
            return false;
        Take();
        return true;
    }
}
