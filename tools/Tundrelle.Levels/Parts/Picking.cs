namespace Tundrelle.Levels.Parts;

/// <summary>Picks cells, or blocks of them, that stand in formation: in pairs on both sides of the middle, as a row or a rectangle.</summary>
internal static class Picking
{
    private const int MostGap = 3;

    /// <returns>The cells that the objects cover; null when the zone has no room for them.</returns>
    public static HashSet<Spot>? Pick(Outline outline, IReadOnlySet<Spot> zone, int count, (int Rows, int Columns) size)
    {
        var blocks = zone.Select(corner => Block(corner, size)).Where(zone.IsSupersetOf).ToList();
        var corners = blocks.Select(static block => block.First()).ToHashSet();
        var middles = blocks.FindAll(block => Opposite(block) == block.First());
        var groups = blocks.Where(block => block.First().Column < Opposite(block).Column && corners.Contains(Opposite(block)))
            .Select(block => new Group(block, Block(Opposite(block), size))).Where(static group => !Touch(group.First, group.Second)).ToList();
        var choices = count switch
        {
            1 => middles.Select(static block => new Choice([block], 0)),
            2 => groups.Select(static group => new Choice([group.First, group.Second], 0)),
            3 => from pair in groups from middle in middles select new Choice([pair.First, pair.Second, middle], 0),
            _ => from one in groups
                 from two in groups
                 where Before(one.First.First(), two.First.First())
                 select new Choice([one.First, one.Second, two.First, two.Second], IsRegular(one, two) ? 2 : 0),
        };
        return choices.Where(static choice => choice.IsApart).MaxBy(choice => choice.Appeal(zone)) is { } best
            ? [.. best.Blocks.SelectMany(static block => block)]
            : null;

        // The corner of the block on the other side of the middle.
        Spot Opposite(HashSet<Spot> block)
        {
            var (row, column) = block.First();
            var (first, last) = outline.Span(row);
            return new(row, first + last - column - (size.Columns - 1));
        }
    }

    private static HashSet<Spot> Block(Spot corner, (int Rows, int Columns) size) =>
    [
        .. from row in Enumerable.Range(corner.Row, size.Rows)
           from column in Enumerable.Range(corner.Column, size.Columns)
           select new Spot(row, column),
    ];

    private static bool Touch(HashSet<Spot> one, HashSet<Spot> two) => one.Overlaps(two) || one.SelectMany(Outline.Neighbours).Any(two.Contains);

    private static bool Before(Spot one, Spot two) => (one.Row, one.Column).CompareTo((two.Row, two.Column)) < 0;

    private static bool IsRegular(Group one, Group two)
        => one.First.First().Row == two.First.First().Row || one.First.First().Column == two.First.First().Column;

    private sealed record Group(HashSet<Spot> First, HashSet<Spot> Second);

    private sealed record Choice(IReadOnlyList<HashSet<Spot>> Blocks, double Order)
    {
        public bool IsApart => !Blocks.Index().Any(one => Blocks.Skip(one.Index + 1).Any(two => Touch(one.Item, two)));

        /// <summary>Regular ones first, then those near the middle of the zone, with a gap but not at its far ends.</summary>
        public double Appeal(IReadOnlySet<Spot> zone)
        {
            var corners = Blocks.Select(static block => block.First()).ToList();
            double gap = Blocks.Count == 1 ? 0 : corners.SelectMany((one, index) => corners.Skip(index + 1).Select(two => Distance(one, two))).Min();
            double middle = zone.Average(static cell => cell.Row);
            return Order + Math.Min(gap, MostGap) - Math.Max(0, gap - MostGap) / 3 - Math.Abs(corners.Average(static cell => cell.Row) - middle) / 4;
        }

        private static int Distance(Spot one, Spot two) => Math.Abs(one.Row - two.Row) + Math.Abs(one.Column - two.Column);
    }
}
