using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Mystery;

/// <summary>Candies that match by their colour and then reveal a prize or a hazard.</summary>
public sealed class MysteryElement : Element
{
    /// <summary>The numbers of colour 1; the other six follow.</summary>
    private const int FirstFileId = 155;
    private const int FirstTopKind = 19;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Mystery, Swaps | Matches | SeeksMatches | Taken | TakenByBombs | Hinted)];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<TopKind> TopKinds => InAllColors(FirstTopKind, TopRule.Several);

    public Surprises Surprises => field ??= new(Board);

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Prizes = level.Prizes with
        {
            PositiveMystery = [.. Enumerable.Range(0, 8).Select(_ => new WeightedId(chance.Range(1, 90), 10))],
            NegativeMystery = [.. Enumerable.Range(0, 8).Select(_ => new WeightedId(chance.Range(0, 30), WeightedId.Unset))],
            PositiveMysteryPercent = chance.Range(0, 100),
            NegativeMysteryPercent = WeightedId.Unset,
        },
    };

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateMysteryObj(candy, fileId - FirstFileId + 1);

    public override void Enter(TopArrival arrival, int kind) => GenerateMysteryObj(arrival.Candy, kind - FirstTopKind + 1);

    public MysteryPiece GenerateMysteryObj(Candy Candy, int candyNo) => Board.Dress(Candy, new MysteryPiece(), CandyKind.Mystery, color: candyNo);
}
