using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements;

namespace Tundrelle.Game.Board.Cells;

/// <summary>One cell of the board, with its links to the cells around it.</summary>
public sealed class BlockManager
{
    /// <param name="Block">The cell's own scene object.</param>
    /// <param name="Candy">What stands on it.</param>
    public BlockManager(SceneObject Block, Candy? Candy, int RowId, int ColumnId, CellCode BlockType)
    {
        _Block = Block;
        _Candy = Candy;
        _RowID = RowId;
        _ColumnID = ColumnId;
        _BlockType = BlockType;
    }

    public SceneObject _Block { get; }

    public Candy? _Candy { get => field.Live(); set; }

    /// <summary>0 is the top row.</summary>
    public int _RowID { get; }

    public int _ColumnID { get; }

    public CellCode _BlockType { get; set; }

    /// <summary>The top of its stack of covers. Without one the code alone says what the cell is.</summary>
    public Cover? Cover { get; internal set; }

    /// <summary>Its candy is not drawn.</summary>
    internal bool HidesCandy { get; set; }

    /// <summary>The jelly layers that count for the goal, under covers too.</summary>
    public int JellyLayers => Cover?.JellyLayers(_BlockType) ?? _BlockType.JellyLayers;

    /// <summary>The walnut layers that count for the goal, under covers too.</summary>
    public int StoneLayers => Cover?.StoneLayers(_BlockType) ?? _BlockType.StoneLayers;

    /// <summary>It holds a plain candy that can be swapped.</summary>
    public bool HasFreePlainCandy => _BlockType.IsPlayable && _Candy is { IsPlain: true };

    /// <summary>The world position at which its effects are spawned.</summary>
    public Vector3 Front => _Block.Position - Vector3.UnitZ;

    /// <summary>The picture of the layer under the candy; null until one is seen.</summary>
    public Sprite? _BlockInnerSprite { get; internal set; }

    /// <summary>The picture of the layer over the candy; null until one is seen.</summary>
    public Sprite? _BlockOuterSprite { get; internal set; }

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

    /// <summary>On a teleport's entry: the cell at which falling candies come out.</summary>
    public BlockManager? TeleportExit { get; internal set; }

    /// <summary>On a teleport's exit: the cell from which they come.</summary>
    public BlockManager? TeleportEntry { get; internal set; }

    public void initLeftAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_LeftAdjacentBlock = b);

    public void initRightAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_RightAdjacentBlock = b);

    public void initDownAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_DownAdjacentBlock = b);

    public void initUpAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_UpAdjacentBlock = b);

    /// <summary>Takes the candy off the cell.</summary>
    public void Empty()
    {
        _Candy = null;
        _BlockType = _BlockType.Emptied;
    }

    /// <summary>Its topmost cover of a type, however deep it lies.</summary>
    public T? Find<T>() where T : Cover
    {
        var cover = Cover;
        while (cover is not (null or T))
            cover = cover.Under;
        return cover as T;
    }

    /// <summary>Draws its layers as they are now.</summary>
    public void Show()
    {
        if (!_Block.World.IsHeadless)
            CellView.Show(this);
    }

    public override string ToString() => $"{_RowID}_{_ColumnID} ({_BlockType})";
}
