using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Fridge;

/// <summary>Fridges open and close with every move. An open one is broken by a blast, or by the player's own match beside it.</summary>
public sealed class FridgeElement : Element
{
    private const int OpenFileId = 109;
    private const int OpenFromTop = 38;
    private const int ClosedFromTop = 39;
    private const int Fillings = 5;
    private const string FillingKey = "EMOpenCloseObj";

    public static LevelGoal Order => LevelGoal.Order(25);

    /// <summary>Which of the five ice creams this level's fridges hold.</summary>
    public int innerIceCreamId { get; private set; }

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Fridge, Swaps | LetsFire | Taken | TakenByBombs | HintGives | Shields | StaysBesidePlain | WigglesForSwap | SparedByChocolate | BarsFrogs)];

    public override IEnumerable<int> FileIds => [OpenFileId, 110];

    public override IEnumerable<TopKind> TopKinds => Range(OpenFromTop, ClosedFromTop, TopRule.NeedsCount);

    public override IEnumerable<GoalLook> Goals => [new(Order, "fridge-Ice-cream_1")];

    private string Filling => $"fridge-Ice-cream_{innerIceCreamId}";

    /// <summary>Each level that orders fridges gets the next ice cream.</summary>
    public override void Begin()
    {
        innerIceCreamId = Math.Clamp(World.Preferences.GetInt(FillingKey, 1), 1, Fillings);
        if (!Board.Goals.IsOpen(Order))
            return;
        Board.Goals.SetPicture(Order, Filling);
        World.Preferences.SetInt(FillingKey, innerIceCreamId % Fillings + 1);
    }

    public override void Place(BlockManager cell, Candy candy, int fileId) => MakeFridge(candy, isOpen: fileId == OpenFileId);

    /// <summary>It falls in the opposite state, since the end of this move still toggles it.</summary>
    public override void Enter(TopArrival arrival, int kind) => MakeFridge(arrival.Candy, isOpen: kind != OpenFromTop);

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is FridgePiece { IsOpen: true } ? 2 * WorthOf<FridgePiece>(cell, Order) : 0;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    /// <summary>While fridges are ordered and none is on the board or queued, one of the level's kinds enters next.</summary>
    public void Force()
    {
        var top = Board.Top;
        if (!Board.Goals.IsOpen(Order) || top.IsQueued(OpenFromTop) || top.IsQueued(ClosedFromTop) || Board.Has<FridgePiece>())
            return;
        List<int> kinds = [.. Range(OpenFromTop, ClosedFromTop).Where(kind => top.Find(kind) is not null)];
        if (kinds.Count > 0)
            top.PushFront(World.Rules.Pick(kinds));
    }

    public void checkForOpenClose()
    {
        foreach (var fridge in Board.All<FridgePiece>())
            fridge.Toggle();
    }

    private void MakeFridge(Candy candy, bool isOpen) => Board.Dress(candy, new FridgePiece(isOpen, Filling), CandyKind.Fridge, CandyLook.EMOpenClose);
}
