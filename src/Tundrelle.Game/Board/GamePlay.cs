using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board;

/// <summary>
/// The board of a level: its cells, its state by lifetime, and the operations that others call. The algorithms are in
/// classes of their own and get the board; many methods here only call one. A second live board removes its own scene object.
/// </summary>
public sealed partial class GamePlay : Component
{
    /// <summary>Seconds for one fall, and the wait after the falls.</summary>
    public const float BlockMoveTime = 0.2f;

    /// <summary>Seconds before the falls are decided.</summary>
    public const float candyLandTime = 0.1f;

    /// <summary>The distance between neighbouring cells.</summary>
    public const float ObjectBaseScale = 0.79f;

    private BlockManager[] _cells = [];

    /// <summary>The board of the running level, or null between levels.</summary>
    public static GamePlay? instance => Only<GamePlay>.Instance;

    /// <summary>The session that the board belongs to.</summary>
    public GameProcess Session => field ??= Get<GameProcess>()!;

    /// <summary>The cells by row and column; row 0 is the top.</summary>
    public List<List<BlockManager>> _BlockList { get; private set; } = [];

    public int TotalRowCount { get; private set; }

    public int TotalColumnCount { get; private set; }

    /// <summary>The level as its file has it.</summary>
    public LevelDocument Level { get; internal set; } = null!;

    /// <summary>What the level asks and allows.</summary>
    public LevelRules Rules { get; } = new();

    /// <summary>What has been reached so far.</summary>
    public LevelCounters Counters { get; } = new();

    public LevelOutcome Outcome { get; } = new();

    /// <summary>Lists that one part of a move hands to the next.</summary>
    public BoardWork Work { get; } = new();

    public PendingWork Pending => field ??= new(this);

    /// <summary>State of the current turn, which lasts from one end-of-move sequence to the next.</summary>
    public TurnState Turn { get; internal set; } = new();

    /// <summary>State of the current move. Starts at -1 so that the first settling does not count as a cascade step.</summary>
    public MoveState Move { get; internal set; } = new() { matches = -1 };

    /// <summary>State of the current step of the cascade.</summary>
    public PassState Pass { get; internal set; } = new();

    /// <summary>All cells, row by row from the top.</summary>
    public CellWalk Cells => new(_cells);

    /// <summary>The middle of the grid, in the world.</summary>
    public Vector3 Middle => (_BlockList[0][0]._Block.Position + _BlockList[^1][^1]._Block.Position) / 2;

    /// <summary>The cell there, or null off the board.</summary>
    public BlockManager? CellAt(int row, int column)
        => (uint)row < (uint)TotalRowCount && (uint)column < (uint)TotalColumnCount ? _cells[row * TotalColumnCount + column] : null;

    /// <summary>The cell at a place in the world, or null off the board.</summary>
    public BlockManager? CellAt(Vector3 place)
    {
        var cells = Session._BlockRoot.ToLocal(place) / ObjectBaseScale;
        return CellAt((int)MathF.Round((TotalRowCount - 1) / 2f - cells.Y), (int)MathF.Round((TotalColumnCount - 1) / 2f + cells.X));
    }

    /// <summary>The cell on which a candy stands, or null.</summary>
    public BlockManager? GetBlockFromCandy(Candy candy)
    {
        foreach (var cell in Cells)
        {
            if (cell._Candy == candy)
                return cell;
        }
        return null;
    }

    /// <summary>Takes the cells of a new board, in rows of equal length.</summary>
    internal void SetCells(List<List<BlockManager>> rows)
    {
        _BlockList = rows;
        _cells = [.. rows.SelectMany(static row => row)];
        (TotalRowCount, TotalColumnCount) = (rows.Count, rows[0].Count);
    }

    protected override void OnCreate()
    {
        if (Only<GamePlay>.Enter(this))
            Object.Add<IdleSpecials>();
    }

    protected override void OnRoutineFailed() => CloseInterruptedMove();

    /// <summary>Resets the time scale that the closing sequence raised.</summary>
    protected override void OnDisable() => World.TimeScale = 1;
}
