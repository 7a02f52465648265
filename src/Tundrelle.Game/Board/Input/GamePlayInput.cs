using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Input;

/// <summary>
/// Turns the pointer on the board into moves: a drag swaps two neighbours, and so do a click on one and a click on the
/// other; a click on a special fires it, and any click goes to an armed power. Input is dropped while the input gate is closed.
/// </summary>
public sealed class GamePlayInput : Component
{
    private readonly CellSelection _selection = new();
    private Vector2 _pressedAt;

    /// <summary>The cell under the last press, until it has become a swipe or a tap.</summary>
    private BlockManager? _pressed;

    /// <summary>An armed power takes clicks, and a lesson itself decides what it allows.</summary>
    private static bool IsOpen => PlayersTurn.IsNowDespite(Hindrance.Power | Hindrance.Help);

    protected override void OnEnable()
    {
        World.Input.Down += OnTouchDownEvent;
        World.Input.Drag += OnDraggingEvent;
        World.Input.Up += OnTouchUpEvent;
        World.FocusChanged += ForgetPress;
    }

    protected override void OnRoutineFailed() => GamePlay.instance?.CloseInterruptedMove();

    protected override void OnDisable()
    {
        ClearTappedObjects();
        World.Input.Down -= OnTouchDownEvent;
        World.Input.Drag -= OnDraggingEvent;
        World.Input.Up -= OnTouchUpEvent;
        World.FocusChanged -= ForgetPress;
    }

    /// <summary>Clears the clicked cell, for example when a power is armed.</summary>
    public void ClearTappedObjects() => _selection.Clear();

    /// <summary>Swaps two cells if that is allowed. With a stick between them the candy only shakes.</summary>
    public void swipeChecking(BlockManager? startBlock, BlockManager? endBlock)
    {
        ClearTappedObjects();
        if (GamePlay.instance is not { } board || startBlock is not { _BlockType.IsPlayable: true, _Candy: { } candy }
            || endBlock is not { _BlockType.IsPlayable: true } || board.Lesson?.Allows(startBlock, endBlock) == false)
        {
            return;
        }
        bool allowed = CanSwap(startBlock, endBlock);
        var stick = allowed ? board.StickBetween(startBlock, endBlock) : null;
        if (stick is not null || candy.Kind == CandyKind.IceCream)
        {
            Refuse(board, candy, stick);
        }
        else if (allowed)
        {
            board.ReportInput(LessonCue.SwapBegan, startBlock);
            Start(new Swap(board).Run(startBlock, endBlock, doCheckForMatch: true, doReswipe: true));
        }
    }

    private static bool CanSwap(BlockManager start, BlockManager end)
        => start._Candy?.Kind.Has(Trait.Swaps) == true && end._Candy?.Kind.Has(Trait.Swaps) == true
            && start._AdjacentBlocks.Contains(end) && end._Block.Get<BoxCollider>() is not null;

    private static void Refuse(GamePlay board, Candy candy, StickManager? stick)
    {
        candy.Object.ShakePosition(new Vector3(0, -0.1f, 0), 0.3f);
        stick?.Shake();
        if (stick is { _Breakable: false, _Stick: { } view })
            board.SpawnEffect("sparkel", view.Position - new Vector3(0, 0, 0.001f));
    }

    private void OnTouchDownEvent(Vector2 pos)
    {
        // A release while the gate was closed may have left the previous press set.
        _pressed = null;
        if (!IsOpen || GamePlay.instance is not { } board)
            return;
        _pressedAt = pos;
        _pressed = CellAt(board, pos) is { } cell && board.Lesson?.TakesPress(cell) != false ? cell : null;
        board.Motion.Hold(_pressed?._Candy);
        if (_pressed is null)
            ClearTappedObjects();
    }

    private void OnDraggingEvent(Vector2 pos, Vector2 way)
    {
        if (!IsOpen || PlayState.isPowerInUse || GamePlay.instance is not { } board || _pressed is not { } start)
            return;
        var difference = pos - _pressedAt;
        var least = SwipeDistance(start);
        if (MathF.Abs(difference.X) <= least.X && MathF.Abs(difference.Y) <= least.Y)
            return;
        _pressed = null;
        board.Motion.Hold(null);
        swipeChecking(start, GetSwipeDirection(board, difference, start));
    }

    private void OnTouchUpEvent(Vector2 pos)
    {
        GamePlay.instance?.Motion.Hold(null);
        if (!IsOpen || GamePlay.instance is not { } board || _pressed is null)
            return;
        _pressed = null;
        if (CellAt(board, pos) is not { } cell)
            return;
        if (PlayState.isPowerInUse)
            TapWithPower(board, cell);
        else if (_selection.Click(cell) is { } first)
            swipeChecking(first, GetSwipeDirection(board, (cell._Block.Position - first._Block.Position).AsVector2(), first));
        else if (board.Lesson?.Allows(cell, other: null) != false)
            Tap(board, cell);
    }

    /// <summary>The release that ends an interrupted press is no tap: it would use up an armed power.</summary>
    private void ForgetPress(bool hasFocus) => _pressed = null;

    private static void TapWithPower(GamePlay board, BlockManager cell)
    {
        if (board.Lesson?.Allows(cell, other: null) != false)
            board.Powers.Tap(cell);
    }

    private void Tap(GamePlay board, BlockManager cell)
    {
        board.ReportInput(LessonCue.Tapped, cell);
        Start(board.Session.triggerThis(cell));
    }

    /// <summary>The view's swipe distance grows with the window; capped, so that a drag to the next cell always counts.</summary>
    private Vector2 SwipeDistance(BlockManager cell)
    {
        float cellPixels = GamePlay.ObjectBaseScale * cell._Block.Parent!.WorldScale.X * World.View.PixelsPerUnit;
        return Vector2.Min(World.View.SwipeDistance, new Vector2(cellPixels / 3));
    }

    /// <summary>The neighbour in the direction of a drag; an exactly diagonal drag counts as horizontal.</summary>
    private static BlockManager? GetSwipeDirection(GamePlay board, Vector2 difference, BlockManager start)
    {
        bool isVertical = MathF.Abs(difference.Y) > MathF.Abs(difference.X);
        return isVertical
            ? board.CellAt(start._RowID - MathF.Sign(difference.Y), start._ColumnID)
            : board.CellAt(start._RowID, start._ColumnID + MathF.Sign(difference.X));
    }

    private BlockManager? CellAt(GamePlay board, Vector2 pixel)
        => World.Pick(pixel) is { } hit ? board.Cells.FirstOrDefault(cell => cell._Block == hit) : null;
}
