namespace Tundrelle.Game.Board;

/// <summary>The level session beside the board: the roots of its objects, the bag of colours, and the result of the level.</summary>
public sealed partial class GameProcess : Component
{
    /// <summary>The running session, or null between levels.</summary>
    public static GameProcess? instance => Only<GameProcess>.Instance;

    private GamePlay Board => field ??= Get<GamePlay>()!;

    /// <summary>The object that holds everything on the board.</summary>
    public SceneObject gameBoard { get; private set; } = null!;

    /// <summary>The parent of the cells.</summary>
    public SceneObject _BlockRoot { get; private set; } = null!;

    /// <summary>The parent of the candies on the board.</summary>
    public SceneObject _CandyRoot { get; private set; } = null!;

    /// <summary>The parent of the spare candies.</summary>
    public SceneObject _GarbaseRoot { get; private set; } = null!;

    protected override void OnRoutineFailed() => Get<GamePlay>()?.CloseInterruptedMove();

    protected override void OnCreate()
    {
        if (!Only<GameProcess>.Enter(this))
            return;
        gameBoard = Object.Find("Board") ?? new SceneObject(World, "Board", Object);
        _BlockRoot = Root("_BlockRoot");
        _CandyRoot = Root("_CandyRoot");
        _GarbaseRoot = Root("_GarbaseRoot");
    }

    /// <summary>The place of a cell in the space of the roots: row 0 on top, the board centred.</summary>
    public static Vector3 PlaceOf(int row, int column, int rows, int columns) => new(
        (column - (columns - 1) / 2f) * GamePlay.ObjectBaseScale,
        ((rows - 1) / 2f - row) * GamePlay.ObjectBaseScale,
        0);

    /// <summary>Links every cell to its neighbours. The straight ones enter the cell's list as left, right, down, up: the order of damage.</summary>
    public void GetAdjacentJellys()
    {
        foreach (var cell in Board.Cells)
        {
            int row = cell._RowID;
            int column = cell._ColumnID;
            cell._LeftDownAdjacentBlock = Board.CellAt(row + 1, column - 1);
            cell._RightDownAdjacentBlock = Board.CellAt(row + 1, column + 1);
            cell._LeftUpperAdjacentBlock = Board.CellAt(row - 1, column - 1);
            cell._RightUpperAdjacentBlock = Board.CellAt(row - 1, column + 1);
            if (Board.CellAt(row, column - 1) is { } left)
                cell.initLeftAdjacentBlock(left);
            if (Board.CellAt(row, column + 1) is { } right)
                cell.initRightAdjacentBlock(right);
            if (Board.CellAt(row + 1, column) is { } down)
                cell.initDownAdjacentBlock(down);
            if (Board.CellAt(row - 1, column) is { } up)
                cell.initUpAdjacentBlock(up);
        }
    }

    private SceneObject Root(string name) => gameBoard.Find(name) ?? new SceneObject(World, name, gameBoard);
}
