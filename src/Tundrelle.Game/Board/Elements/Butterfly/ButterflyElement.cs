using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Butterfly;

/// <summary>A butterfly sits under glass while candies fall past it. A match of its colour beside it, or a hammer, sets it free.</summary>
public sealed class ButterflyElement : Element
{
    private const int FirstFileId = 132;

    public static LevelGoal Order => LevelGoal.Order(46);

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Butterfly, FallenPast)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<GoalLook> Goals => [new(Order, "objButterflyObj") { InColor = static color => $"Game-Objectives/butterfly_{color}" }];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateButterfly(candy, fileId - FirstFileId + 1);

    public override int WorthBeside(BlockManager cell, int color) => cell._Candy?.Color == color ? 4 * WorthOf<ButterflyPiece>(cell, Order) : 0;

    private void GenerateButterfly(Candy candy, int candyNo) => Board.Dress(candy, new ButterflyPiece(), CandyKind.Butterfly, color: candyNo);
}
