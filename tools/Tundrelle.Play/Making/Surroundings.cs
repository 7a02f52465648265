using Tundrelle.Levels.Elements;
using Tundrelle.Levels.Layouts;

namespace Tundrelle.Play.Making;

/// <summary>A level that stands near one that is made.</summary>
/// <param name="Filling">Its board; null for a hand-made level.</param>
internal sealed record Neighbour(Filling? Filling, LevelFacts Facts)
{
    /// <summary>What it asks for.</summary>
    public TaskKinds Asked { get; } = Tasks.Of(Facts);
}

/// <summary>The levels around one.</summary>
/// <param name="Before">Those before it, the nearest first.</param>
/// <param name="After">Those after it, the next one first; null for one that does not stand yet.</param>
internal sealed record Surroundings(IReadOnlyList<Neighbour> Before, IReadOnlyList<Neighbour?> After)
{
    /// <summary>What the level before and the next one ask for.</summary>
    public TaskKinds AskedBeside => AskedAt(1);

    /// <summary>What the last but one and the next but one ask for.</summary>
    public TaskKinds AskedTwoAway => AskedAt(2);

    /// <summary>At most this many levels on each side.</summary>
    public Surroundings Within(int distance) => new([.. Before.Take(distance)], [.. After.Take(distance)]);

    /// <summary>The levels that stand within a distance on either side.</summary>
    public IEnumerable<Neighbour> Near(int distance) => Before.Take(distance).Concat(After.Take(distance).OfType<Neighbour>());

    private TaskKinds AskedAt(int distance)
    {
        var (before, after) = (Before.ElementAtOrDefault(distance - 1), After.ElementAtOrDefault(distance - 1));
        return (before?.Asked ?? TaskKinds.None) | (after?.Asked ?? TaskKinds.None);
    }
}
