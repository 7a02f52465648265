using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Licorice;

/// <summary>Licorice falls and swaps like a candy but lines up with nothing. Matches beside it and blasts take its one or two layers.</summary>
public sealed class LicoriceElement : Element
{
    private const int FileId = 9;
    private const int TwoLayerFileId = 131;

    /// <summary>The top kinds that a long cascade brings.</summary>
    internal const int ByCascade = 63;
    internal const int TwoLayersByCascade = 79;

    private const TopRule AfterCascade = TopRule.Several | TopRule.ByCascade | TopRule.NotByMoves;

    public static LevelGoal Order => LevelGoal.Order(21);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Licorice, Swaps | Clicks | LetsFire | Taken | TakenByColor | TakenByBombs | HintGives | Exchanged | BarsIceBags)];

    public override IEnumerable<int> FileIds => [FileId, TwoLayerFileId];

    public override IEnumerable<TopKind> TopKinds
        => [new(1), new(2, TopRule.Several), new(ByCascade, AfterCascade), new(78), new(8, TopRule.Several), new(TwoLayersByCascade, AfterCascade)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "Licorice")];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateObjectBreak(candy, fileId == TwoLayerFileId);

    public override void Enter(TopArrival arrival, int kind) => GenerateObjectBreak(arrival.Candy, isTwoLayered: kind is 8 or 78 or TwoLayersByCascade);

    public override int Worth(BlockManager cell) => WorthOf<LicoricePiece>(cell, Order);

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    public void GenerateObjectBreak(Candy Candy, bool isTwoLayered)
        => Board.Dress(Candy, new LicoricePiece(isTwoLayered), CandyKind.Licorice, CandyLook.Licorice);
}
