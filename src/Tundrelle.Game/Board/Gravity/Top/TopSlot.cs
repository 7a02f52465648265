using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Gravity.Top;

/// <summary>One entry of the level's table of things from the top, and what is left of it.</summary>
public sealed class TopSlot(TopEntry entry)
{
    public TopEntry Entry => entry;

    public int Kind => entry.Kind;

    /// <summary>How many are still to come.</summary>
    public int Left { get; set; } = entry.Count;

    public Series Intervals { get; } = new(entry.Intervals);

    public Series Counts { get; } = new(entry.Counters);

    internal bool Has(TopRule rule) => (Catalogue.RuleOf(Kind) & rule) == rule;
}
