using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Jam;

/// <summary>Jam covers one more cell after each move in which none was cleared.</summary>
public sealed class JamElement : Element
{
    /// <summary>The codes of jam over a candy and without one, both on double jelly; each layer fewer adds 1.</summary>
    private const int OverCandy = 18;
    private const int OverNothing = 36;

    /// <summary>What is left when jam is cleared, by the layers of jelly under it.</summary>
    private static readonly CellCode[] s_cleared = [CellCode.Plain, 43, 42];

    public static LevelGoal Order => LevelGoal.Order(49);

    /// <summary>No jam was cleared in this move.</summary>
    public bool infect { get; internal set; } = true;

    /// <summary>Cells that were cleared, less those that jam has spread to.</summary>
    [Dormant("the HUD reads Counters")]
    public int spreadJamCounter => Board.Counters.Reached(Order.OrderKind);

    public override IEnumerable<int> CellCodes => [.. Range(OverCandy, OverCandy + 2), .. Range(OverNothing, OverNothing + 2)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "spread-object")];

    /// <summary>The cells that jam spreads from, under snow too.</summary>
    private List<BlockManager> InfectedBlocks => [.. Board.Cells.Where(static cell => cell.Find<SpreadingCover>() is not null)];

    public override void Place(BlockManager cell)
    {
        int code = cell._BlockType;
        Board.Lay(cell, new JamCover(), code, s_cleared[2 - (code - (code < OverNothing ? OverCandy : OverNothing))]);
    }

    /// <summary>Makes an order of 0 ask for all the jam that the level begins with.</summary>
    public void CountOrder()
    {
        if (Level.Objectives.Orders.FirstOrDefault(static order => order.Kind == Order.OrderKind) is { Count: 0 })
            Board.Goals.SetTarget(Order, Board.Cells.Count(static cell => cell.Cover is JamCover));
    }

    public override void BeginMove() => infect = true;

    /// <summary>Spreads to one open cell beside any jam, if that cell is empty or holds a plain candy.</summary>
    public void InfectBlocks()
    {
        if (!infect)
            return;
        var sources = InfectedBlocks;
        World.Rules.Shuffle(sources);
        foreach (var source in sources)
        {
            if (source._AdjacentBlocks.FindAll(IsOpen) is not [_, ..] open)
                continue;
            Spread(source, World.Rules.Pick(open));
            return;
        }
    }

    public override int Worth(BlockManager cell) => cell.Cover is not JamCover ? 0 : Board.Goals.IsOpen(Order) ? 20 : 8;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    private static bool IsOpen(BlockManager cell) => cell is { _BlockType.IsPlayable: true, _Candy: null or { IsPlain: true } };

    private void Spread(BlockManager source, BlockManager target)
    {
        var before = target._BlockType;
        int code = (before == before.Filled ? OverCandy : OverNothing) + 2 - before.JellyLayers;
        Board.Lay(target, new JamCover(), code, before.Filled).FlowFrom(source);
        source.Find<SpreadingCover>()!.Animate("spread");
        Board.Counters.Count(Order, -1);
        Board.Goals.Show(Order);
        Board.PlayClip("spreadJamGenerate");
    }
}
