using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Cells;

/// <summary>One cell of the board, with its links to the cells around it.</summary>
public sealed class BlockManager
{
    /// <param name="Block">The cell's own scene object.</param>
    /// <param name="Candy">What stands on it.</param>
    /// <param name="BlockInnerJelly">The picture of the layer under the candy.</param>
    /// <param name="BlockOuterJelly">The picture of the layer over it.</param>
    public BlockManager(SceneObject Block, Candy? Candy, int RowId, int ColumnId,
        Sprite? BlockInnerJelly, Sprite? BlockOuterJelly, CellCode BlockType)
    {
        _Block = Block;
        _Candy = Candy;
        _RowID = RowId;
        _ColumnID = ColumnId;
        _BlockInnerSprite = BlockInnerJelly;
        _BlockOuterSprite = BlockOuterJelly;
        _BlockType = BlockType;
    }

    public SceneObject _Block { get; }

    public Candy? _Candy { get => field.Live(); set; }

    /// <summary>0 is the top row.</summary>
    public int _RowID { get; }

    public int _ColumnID { get; }

    public CellCode _BlockType { get; set; }

    public Sprite? _BlockInnerSprite { get; }

    public Sprite? _BlockOuterSprite { get; }

    /// <summary>The straight neighbours in the order in which damage visits them: left, right, down, up.</summary>
    public List<BlockManager> _AdjacentBlocks { get; } = new(4);

    public BlockManager? _LeftAdjacentBlock { get; private set; }

    public BlockManager? _RightAdjacentBlock { get; private set; }

    public BlockManager? _UpAdjacentBlock { get; private set; }

    public BlockManager? _DownAdjacentBlock { get; private set; }

    public BlockManager? _LeftUpperAdjacentBlock { get; set; }

    public BlockManager? _LeftDownAdjacentBlock { get; set; }

    public BlockManager? _RightUpperAdjacentBlock { get; set; }

    public BlockManager? _RightDownAdjacentBlock { get; set; }

    public void initLeftAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_LeftAdjacentBlock = b);

    public void initRightAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_RightAdjacentBlock = b);

    public void initDownAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_DownAdjacentBlock = b);

    public void initUpAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_UpAdjacentBlock = b);

    /// <summary>The candy has left or was removed.</summary>
    public void Empty()
    {
        _Candy = null;
        _BlockType = _BlockType.Emptied;
    }

    public override string ToString() => $"{_RowID}_{_ColumnID} ({_BlockType})";
}
