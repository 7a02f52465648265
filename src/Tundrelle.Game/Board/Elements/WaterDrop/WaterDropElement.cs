using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.WaterDrop;

/// <summary>Water drops line up with each other and are poured into the ice trays. The effects of specials pass them by.</summary>
public sealed class WaterDropElement : Element
{
    private const int ByMoves = 61;
    private const int ByCascade = 62;
    private const int UnitWorth = 12;
    private const int BadgeWorth = 2;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.WaterDrop, Trait.AsCandy & ~(Trait.Clicks | Trait.TakenByBombs) | Trait.Gathers)];

    public override IEnumerable<int> FileIds => [108];

    public override IEnumerable<TopKind> TopKinds
        => [new(ByMoves, TopRule.Several), new(ByCascade, TopRule.Several | TopRule.ByCascade | TopRule.NotByMoves)];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateWaterDrop(candy);

    public override void Enter(TopArrival arrival, int kind) => GenerateWaterDrop(arrival.Candy);

    /// <summary>All drops have the level's first colour, so that they match.</summary>
    public WaterDropPiece GenerateWaterDrop(Candy candy)
        => Board.Dress(candy, new WaterDropPiece(), CandyKind.WaterDrop, CandyLook.WaterDrop, Board.Session.ColorComb[0]);

    public override int Worth(BlockManager cell) => IsWanted(cell) ? UnitWorth : 0;

    public override int WorthBeside(BlockManager cell, int color) => IsWanted(cell) ? BadgeWorth : 0;

    /// <summary>A supply for a random level.</summary>
    internal static TopEntry Plenty(Chance chance) => new(ByMoves, 200, [1]) { Counters = [chance.Range(1, 6)] };

    private bool IsWanted(BlockManager cell) => cell._Candy?.Piece is WaterDropPiece && Board.Goals.IsOpen(Objective.Flower);
}
