using Tundrelle.Game.Board.Elements.Jar;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Pretzel;

/// <summary>Pretzels line up with each other, and fly into the jars when they go.</summary>
public sealed class PretzelElement : Element
{
    private const int ByMoves = 95;
    private const int ByCascade = 96;
    private const int UnitWorth = 12;
    private const int BadgeWorth = 2;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Pretzel, Trait.AsCandy | Trait.Gathers)];

    public override IEnumerable<int> FileIds => [154];

    public override IEnumerable<TopKind> TopKinds => [new(ByMoves, TopRule.Several), new(ByCascade, TopRule.Several | TopRule.ByCascade)];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GeneratePretzel(candy);

    public override void Enter(TopArrival arrival, int kind) => GeneratePretzel(arrival.Candy);

    /// <summary>All pretzels have the level's first colour, so that they match.</summary>
    public PretzelPiece GeneratePretzel(Candy candy)
        => Board.Dress(candy, new PretzelPiece(), CandyKind.Pretzel, CandyLook.Pretzel, Board.Session.ColorComb[0]);

    public override int Worth(BlockManager cell) => IsWanted(cell) ? UnitWorth : 0;

    public override int WorthBeside(BlockManager cell, int color) => IsWanted(cell) ? BadgeWorth : 0;

    /// <summary>A supply for a random level.</summary>
    internal static TopEntry Plenty(Chance chance) => new(ByMoves, 200, [1]) { Counters = [chance.Range(1, 6)] };

    private bool IsWanted(BlockManager cell) => cell._Candy?.Piece is PretzelPiece && Board.Goals.IsOpen(LevelGoal.Order(JarElement.Order));
}
