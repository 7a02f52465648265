using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Cloud;

/// <summary>Clouds of up to three layers, each with a parachute under it.</summary>
public sealed class CloudElement : Element
{
    /// <summary>The code of a cloud with one layer; each further layer adds 1.</summary>
    public const int Thinnest = 50;

    private const int LayerScore = 750;
    private const int ParachuteScore = 5000;
    private const float FlightSeconds = 1;

    public static LevelGoal Order => LevelGoal.Order(42);

    /// <summary>The number of the next outer layer that breaks, counted over all clouds of the level.</summary>
    public int popsicleLayersBroken { get; private set; } = 1;

    [Dormant("the HUD reads Counters")]
    public int parachuteCounter => Board.Counters.Reached(Order.OrderKind);

    public override IEnumerable<int> CellCodes => Range(Thinnest, Thinnest + 2);

    public override IEnumerable<GoalLook> Goals => [new(Order, "objParachute") { IsForTable = true }];

    public override long State => popsicleLayersBroken;

    public override void Place(BlockManager cell) => Board.Lay(cell, new CloudCover(cell._BlockType - Thinnest + 1), cell._BlockType, CellCode.Plain);

    public override int Worth(BlockManager cell) => cell.Cover is not CloudCover ? 0 : Board.Goals.IsOpen(Order) ? 14 : 4;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    internal void PayLayer() => Board.AddScore(popsicleLayersBroken++ * LayerScore);

    /// <summary>A parachute flies and scores only in a level that orders parachutes, even when that order is filled.</summary>
    internal void CollectParachute(BlockManager cell)
    {
        if (!Level.Objectives.Asks(Order))
            return;
        var copy = Board.Flights.CopyOf("Prefabs/GamePlay/parachuteCollect", cell._Block.Position);
        Board.Flights.ToGoal(copy, Order, FlightSeconds, () => Board.AddScore(ParachuteScore));
    }
}
