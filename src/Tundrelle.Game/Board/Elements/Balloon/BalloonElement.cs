using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Balloon;

/// <summary>Bunches of up to six balloons over a candy. Each hit pops one; several hits on one bunch in a move pay a growing bonus.</summary>
public sealed class BalloonElement : Element
{
    /// <summary>Times the square of the hits on one cell.</summary>
    private const int Bonus = 1000;

    /// <summary>By the balloons that are left, from one to six.</summary>
    private static readonly int[] s_codes = [15, 16, 17, 33, 34, 35];

    /// <summary>One entry for each hit of this move.</summary>
    private readonly List<BlockManager> _sixLayerDowngraded = [];

    public static LevelGoal Order => LevelGoal.Order(34);

    public override IEnumerable<int> CellCodes => s_codes;

    public override IEnumerable<GoalLook> Goals => [new(Order, "objSixLayer")];

    /// <summary>Bunches that are cleared, less those that surprises have added.</summary>
    [Dormant("the HUD reads Counters")]
    public int sixLayerCounter => Board.Counters.Reached(Order.OrderKind);

    /// <summary>Only a boss adds bunches without also adding them to the order.</summary>
    public override int? SupplyIn(LevelDocument level)
        => level.Objectives.Has(Objective.FirstBoss) || level.Objectives.Has(Objective.SecondBoss) ? null : CountOnCells(level);

    public override void Place(BlockManager cell) => Board.Lay(cell, new BalloonCover(LayersOf(cell._BlockType)), cell._BlockType, CellCode.Plain);

    /// <summary>Covers a cell in play. It gets its jelly back afterwards.</summary>
    /// <param name="isOwed">An order of balloons asks for this one too.</param>
    public void Lay(BlockManager cell, CellCode code, bool isOwed)
    {
        Board.Lay(cell, new BalloonCover(LayersOf(code)), code).Animate("appear");
        if (!isOwed)
            return;
        Board.Counters.Count(Order, -1);
        Board.Goals.Show(Order);
    }

    public void PayBonus()
    {
        foreach (var (_, hits) in _sixLayerDowngraded.CountBy(static cell => cell))
            Board.AddScore(hits * hits * Bonus);
        _sixLayerDowngraded.Clear();
    }

    public override int Worth(BlockManager cell) => cell.Cover is not BalloonCover ? 0 : Board.Goals.IsOpen(Order) ? 12 : 4;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    internal static CellCode CodeOf(int layers) => s_codes[layers - 1];

    internal void NoteHit(BlockManager cell) => _sixLayerDowngraded.Add(cell);

    private static int LayersOf(CellCode code) => Array.IndexOf(s_codes, code) + 1;
}
