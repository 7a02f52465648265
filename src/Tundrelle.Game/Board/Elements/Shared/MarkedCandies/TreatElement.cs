using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.MarkedCandies;

/// <summary>A collectible in seven colours. It lines up with candies of its colour, and counts towards its own order instead of theirs.</summary>
/// <param name="firstId">Its number in level files, in colour 1.</param>
public abstract class TreatElement(CandyKind kind, int firstId, int orderKind) : Element
{
    public override IEnumerable<int> FileIds => InAllColors(firstId);

    protected LevelGoal Order { get; } = LevelGoal.Order(orderKind);

    public override void Place(BlockManager cell, Candy candy, int fileId)
        => Board.Dress(candy, MakePiece(), kind, color: fileId - firstId + 1);

    public override int Worth(BlockManager cell) => cell._Candy?.Kind == kind ? WorthOf<TreatPiece>(cell, Order) : 0;

    /// <summary>Hints do not know it, so a computer player is drawn to stir the candies around it.</summary>
    public override int WorthBeside(BlockManager cell, int color) => Worth(cell) / 2;

    protected abstract TreatPiece MakePiece();
}
