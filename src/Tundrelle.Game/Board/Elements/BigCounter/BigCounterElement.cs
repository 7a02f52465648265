using Tundrelle.Game.Board.Elements.Counter;
using Tundrelle.Game.Board.Elements.Shared.Hazards;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.BigCounter;

/// <summary>Counters whose burst lays two layers of chocolate on their own cell and on two opposite neighbours.</summary>
public sealed class BigCounterElement : Element
{
    /// <summary>The numbers of colour 1; the other six follow.</summary>
    private const int FirstFileId = 139;
    private const int FirstTopKind = 87;

    /// <summary>Any other direction is up and down.</summary>
    private const int Across = 1;

    /// <summary>The codes of two layers over a candy and over an empty cell.</summary>
    private const int OverCandy = 11;
    private const int OverNothing = 29;

    /// <summary>Cells that have gained layers in this move, or lay beside a burst in the other direction.</summary>
    private readonly HashSet<BlockManager> _doneForMegaBlast = [];

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<TopKind> TopKinds => InAllColors(FirstTopKind, TopRule.Single);

    private CountList Counts => field ??= new(Level.Counters.BigCounterObjects);

    private Odds Directions => field ??= new(Level.Prizes.MegaBlastDirections);

    private CounterElement Counters => Board.Elements.Get<CounterElement>();

    public override void Place(BlockManager cell, Candy candy, int fileId)
        => Counters.GenerateCounterCandy(candy, fileId - FirstFileId + 1, Counts.Next(), isBigCounter: true);

    public override void Enter(TopArrival arrival, int kind) => Counters.Enter(arrival.Candy, kind, kind - FirstTopKind + 1, isBigCounter: true);

    public override void BeginTurn() => _doneForMegaBlast.Clear();

    /// <summary>Chooses the cells for the burst on a cell and shows the splash.</summary>
    /// <returns>Lays the layers; to be called when the splash has landed.</returns>
    internal Action CounterBigGeneration(BlockManager b, int candyNo)
    {
        List<BlockManager> cells = [];
        if (_doneForMegaBlast.Add(b))
        {
            var reserved = b._AdjacentBlocks.FindAll(cell => TakesLayers(cell) && _doneForMegaBlast.Add(cell));
            bool isAcross = Directions.DrawOrAny(World.Rules, 0, 1) == Across;
            cells = [b, .. reserved.Where(cell => cell._RowID == b._RowID == isAcross)];
            Board.SpawnEffect($"counterBig_{candyNo}_blast", b.Front)?.LocalAngle = isAcross ? 0 : 90;
        }
        return () => cells.ForEach(GenerateMegaBlastLayer);
    }

    private static bool TakesLayers(BlockManager cell)
        => cell._BlockType.IsPlayable && cell._Candy?.Kind.Has(Trait.SparedByChocolate) != true;

    private void GenerateMegaBlastLayer(BlockManager b)
    {
        Board.Lay(b, new MegaBlastCover(), b._Candy is null ? OverNothing : OverCandy);
        Board.Goals.Add(Objective.Stone, 2);
        b._Candy?.Count = 0;
        HazardTable.ShowArrival(b);
    }
}
