using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Mine;

/// <summary>
/// Mines stay put and take five hits. Those that touch are roped into a chain; when one is ready the whole chain blows up in
/// the next cascade step, and each mine clears its four neighbours.
/// </summary>
public sealed class MineElement : Element
{
    private const int ScoreForEach = 200;
    private const float PauseSeconds = 0.01f;

    /// <summary>In a longer chain only every second mine is heard.</summary>
    private const int LongestFullyHeard = 5;

    private readonly List<MinePiece> _readyMines = [];
    private readonly List<List<MinePiece>> _connectedMineList = [];

    public static LevelGoal Order => LevelGoal.Order(24);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Mine, Taken | StopsFalls | StopsSlides | Heavy | SparedByChocolate | BarsFrogs | BarsBags | BarsIceBags | StopsMonsters)];

    public override IEnumerable<int> FileIds => [10];

    public override IEnumerable<GoalLook> Goals => [new(Order, "Cherry")];

    public override long State => _readyMines.Count;

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateMines(candy);

    /// <summary>The mine that is nearest to going off is worth most.</summary>
    public override int Worth(BlockManager cell)
        => cell._Candy?.Piece is MinePiece mine ? WorthOf<MinePiece>(cell, Order) + MinePiece.FullLayers - mine.Layers : 0;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    public override string? FindFault() => _readyMines.Count > 0 && !Board.Outcome.gameComplete ? "a ready mine has not blown" : null;

    /// <summary>Ropes the mines of a new board into chains. An order without a count asks for all of them.</summary>
    public void mineListingProcess()
    {
        var mines = Board.All<MinePiece>();
        foreach (var mine in mines)
        {
            if (ChainOf(mine) is null)
                _connectedMineList.Add(AddCluster(mine, [mine]));
            mine.Show();
        }
        if (Level.Objectives.Orders.Any(static order => order.Kind == Order.OrderKind && order.Count == 0))
            Board.Goals.SetTarget(Order, mines.Count);
    }

    /// <summary>Blows up the chains of the ready mines. Those that become ready meanwhile wait for the next cascade step.</summary>
    public IEnumerator<Wait> Blow()
    {
        MinePiece[] ready = [.. _readyMines];
        _readyMines.Clear();
        foreach (var mine in ready)
        {
            if (mine.Cell is { } first && ChainOf(mine) is { } chain)
                yield return Board.Start(BlowChain(chain, first));
        }
    }

    internal void MakeReady(MinePiece mine) => _readyMines.AddOnce(mine);

    private static List<MinePiece> AddCluster(MinePiece from, List<MinePiece> mines)
    {
        foreach (var neighbour in from.Cell!._AdjacentBlocks)
        {
            if (neighbour._Candy?.Piece is not MinePiece mine || mines.Contains(mine))
                continue;
            mines.Add(mine);
            AddCluster(mine, mines);
        }
        return mines;
    }

    private void GenerateMines(Candy candy) => Board.Dress(candy, new MinePiece(), CandyKind.Mine, CandyLook.Mine);

    private List<MinePiece>? ChainOf(MinePiece mine) => _connectedMineList.Find(chain => chain.Contains(mine));

    private IEnumerator<Wait> BlowChain(List<MinePiece> chain, BlockManager first)
    {
        List<BlockManager> cells = [.. chain.Select(static mine => mine.Cell).OfType<BlockManager>().OrderBy(DistanceSquared)];
        Board.AddScore(ScoreForEach * chain.Count);
        int mineBlastCounter = 0;
        foreach (var cell in cells)
        {
            if (cell._Candy?.Piece is not MinePiece mine)
                continue;
            var blasted = new List<BlockManager>();
            foreach (var neighbour in cell._AdjacentBlocks.Except(cells))
                Board.AddToListIfValid(neighbour, blasted, isFromPower: false);
            if (mineBlastCounter++ % 2 == 0 || chain.Count <= LongestFullyHeard)
                Board.PlayClip("mineBlast");
            mine.Explode(cell);
            Board.Counters.Count(Order);
            Board.addToMatchedBlock(blasted, checkForAdjacent: false);
            yield return Board.Start(Board.UpdateMatchBlocks());
            yield return Wait.Seconds(PauseSeconds);
        }

        float DistanceSquared(BlockManager cell) => new Vector2(cell._RowID - first._RowID, cell._ColumnID - first._ColumnID).LengthSquared();
    }
}
