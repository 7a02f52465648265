namespace Tundrelle.Game.Board.Numbers;

/// <summary>The counts that a level gives the pieces of one kind, handed out in the order in which the pieces are made.</summary>
/// <param name="fallback">For the pieces beyond the end of the list.</param>
public sealed class CountList(IReadOnlyList<int> counts, int fallback = CountList.Usual)
{
    public const int Usual = 5;

    private int _next;

    public int Next() => _next < counts.Count ? counts[_next++] : fallback;
}
