namespace Tundrelle.Game.Board.Elements.Snow;

/// <summary>
/// The snow that the yeti lays on rows and columns, and small yetis around themselves. It loses a layer with each move and
/// with each hit.
/// </summary>
public sealed class SnowElement : Element
{
    private const int LineLayers = 4;
    private const int RingLayers = 3;
    private const float SpreadSecondsPerCell = 0.045f;

    /// <summary>By the layers left.</summary>
    private static readonly (string Effect, string Sound)[] s_cracks =
    [
        ("ice_blast_3_layer", "SnowFourthLayerCrackSound"), ("ice_blast_2_layer", "SnowThirdLayerCrackSound"),
        ("ice_blast_1_layer", "SnowSecondLayerCrackSound"), ("ice_blast_1_layer", "SnowFirstLayerCrackSound"),
    ];

    /// <summary>Cells with the snow of small yetis.</summary>
    private readonly List<BlockManager> _frozen = [];
    private readonly List<int> _frozenRows = [];
    private readonly List<int> _frozenColumns = [];
    private bool _playsBreakSound = true;

    public override long State => _frozenRows.Aggregate(0L, static (bits, row) => bits | 1L << row) << 32
        | _frozenColumns.Aggregate(0L, static (bits, column) => bits | 1L << column);

    /// <summary>A snowball froze the cell's row, and not all snow in it has melted.</summary>
    public bool IsRowFrozen(BlockManager cell) => _frozenRows.Contains(cell._RowID);

    public bool IsColumnFrozen(BlockManager cell) => _frozenColumns.Contains(cell._ColumnID);

    public void FreezeRow(BlockManager through)
    {
        _frozenRows.AddOnce(through._RowID);
        Board.SpawnEffect("yeti_ice_stripe", MiddleOf(Row(through._RowID)));
        LaySnow(Row(through._RowID), LineLayers, through);
    }

    public void FreezeColumn(BlockManager through)
    {
        _frozenColumns.AddOnce(through._ColumnID);
        Board.SpawnEffect("yeti_ice_stripe", MiddleOf(Column(through._ColumnID)))?.LocalAngle = 90;
        LaySnow(Column(through._ColumnID), LineLayers, through);
    }

    /// <summary>Lays the thinner snow of a small yeti on cells around him.</summary>
    public void FreezeRing(BlockManager centre, IEnumerable<BlockManager> cells)
    {
        BlockManager[] ring = [.. cells];
        LaySnow(ring, RingLayers, centre);
        _frozen.AddRange(ring.Except(_frozen));
    }

    public override void BeginPass() => _playsBreakSound = true;

    /// <summary>Thaws all snow as after each move: a cell loses one layer, even where a row and a column cross.</summary>
    /// <param name="points">For each layer that leaves some snow behind.</param>
    public IEnumerator<Wait> checkForFreezedObject(int points)
    {
        var thawed = new HashSet<BlockManager>();
        bool destroyedSnow = false;
        _playsBreakSound = true;
        _frozen.RemoveAll(cell => !Thaw([cell]));
        _frozenRows.RemoveAll(row => !Thaw(Row(row)));
        _frozenColumns.RemoveAll(column => !Thaw(Column(column)));
        if (destroyedSnow)
            yield return Board.Start(Board.Settle());

        // True when snow is left on a cell that this call has thawed.
        bool Thaw(List<BlockManager> cells)
        {
            bool stillHaveLayers = false;
            foreach (var cell in cells)
            {
                if (cell.Cover is not SnowCover snow || !thawed.Add(cell))
                    continue;
                snow.TakeLayer();
                if (snow.curruntLayer > 0)
                    Board.AddScore(points);
                stillHaveLayers |= snow.curruntLayer > 0;
                destroyedSnow |= snow.curruntLayer == 0;
            }
            return stillHaveLayers;
        }
    }

    public override string? FindFault()
        => Board.Cells.FirstOrDefault(static cell => cell.Cover is SnowCover && cell._BlockType != CellCode.Frozen) is { } wrong
            ? $"{wrong} carries snow under another code" : null;

    /// <summary>Shows a crack. Only one is heard in a cascade step, however many cells crack.</summary>
    internal void ShowCrack(BlockManager cell, int layersLeft)
    {
        var (effect, sound) = s_cracks[layersLeft];
        Board.SpawnEffect(effect, cell._Block.Position with { Z = -5 });
        if (_playsBreakSound)
            Board.PlayClip(sound);
        _playsBreakSound = false;
    }

    private static Vector3 MiddleOf(List<BlockManager> line) => ((line[0]._Block.Position + line[^1]._Block.Position) / 2) with { Z = -1 };

    private List<BlockManager> Row(int row) => Board._BlockList[row];

    private List<BlockManager> Column(int column) => Board._BlockList.ConvertAll(row => row[column]);

    /// <summary>Lays snow on cells. It replaces old snow, so a cell never carries two covers of it.</summary>
    private void LaySnow(IEnumerable<BlockManager> cells, int layers, BlockManager source)
    {
        foreach (var cell in cells.Where(static cell => cell._BlockType.HasGround))
        {
            if (cell.Cover is SnowCover)
                Board.SetBlockType(cell);
            int distance = Math.Abs(cell._RowID - source._RowID) + Math.Abs(cell._ColumnID - source._ColumnID);
            Board.Lay(cell, new SnowCover(layers, distance * SpreadSecondsPerCell), CellCode.Frozen);
            SnowCover.ShowEdges(cell);
            cell._AdjacentBlocks.ForEach(SnowCover.ShowEdges);
        }
    }
}
