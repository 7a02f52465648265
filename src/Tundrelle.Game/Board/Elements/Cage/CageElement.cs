using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Cage;

/// <summary>A cage holds a small yeti. One hit opens it until the end of the next move; a hit while it is open breaks it.</summary>
public sealed class CageElement : Element
{
    private const int FromTop = 26;

    public static LevelGoal Order => LevelGoal.Order(23);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.OpenCloseCage, Swaps | LetsFire | Taken | HintGives | StaysBesidePlain | WigglesForSwap | SparedByChocolate | BarsFrogs)];

    public override IEnumerable<int> FileIds => [162];

    public override IEnumerable<TopKind> TopKinds => [new(FromTop, TopRule.Several)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objOpenClose") { Message = "txtReleaseFromCage" }];

    public override void Place(BlockManager cell, Candy candy, int fileId) => MakeCage(candy);

    public override void Enter(TopArrival arrival, int kind) => MakeCage(arrival.Candy);

    public override int Worth(BlockManager cell) => WorthOf<CagePiece>(cell, Order) * (cell._Candy?.Piece is CagePiece { IsOpen: true } ? 3 : 1);

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    /// <summary>While cages are ordered and none is on the board, one enters next.</summary>
    public void Force() => KeepOnBoard<CagePiece>(Order, FromTop);

    public void checkForOpenClose()
    {
        foreach (var cage in Board.All<CagePiece>())
            cage.TakeTurn();
    }

    private void MakeCage(Candy candy) => Board.Dress(candy, new CagePiece(), CandyKind.OpenCloseCage, CandyLook.OpenClose);
}
