using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Board.Motion.Gestures;
using Tundrelle.Game.Board.Motion.Ways;

namespace Tundrelle.Game.Board.Motion;

/// <summary>
/// Starts the gestures of the candies' pictures. The rules move the candies themselves, linearly and all at once; nothing
/// here changes them, and a headless world skips all of it.
/// </summary>
internal sealed class BoardMotion(GamePlay board)
{
    /// <summary>Delay between the candies of a falling column, capped so that the fall ends before the next match.</summary>
    private const float Gap = 0.016f;
    private const float LongestDelay = 0.06f;

    /// <summary>Slower timing for the first fill of the board.</summary>
    private const float FirstFall = 0.34f;
    private const float RowGap = 0.055f;

    private const float NearestOrbit = 0.4f;
    private const float FarthestOrbit = 2;

    private int _column;
    private long _frame;
    private int _fallen;
    private Hold? _held;
    private CellRuns? _runs;

    private bool IsSeen => !board.World.IsHeadless;

    private CellRuns Runs => _runs ??= new CellRuns(board);

    /// <summary>A candy falls to a cell, or slides there.</summary>
    public void Fall(Candy candy, BlockManager target)
    {
        if (!IsSeen)
            return;
        var motion = MotionOf(candy);
        var (from, to) = (motion.Departure, PlaceOf(target));
        motion.Go(new Fall(from, to, motion.Speed, NextDelay(target), Runs.IsEntrance(from, to) ? Runs : null));
    }

    /// <summary>A candy falls from one position of a path to another, through the teleports between them.</summary>
    public void Pass(Candy candy, FallPath path, int start, int end)
    {
        if (!IsSeen)
            return;
        var motion = MotionOf(candy);
        float behind = Math.Max(0, motion.Departure.Y - PlaceOf(path[start]).Y) / GamePlay.ObjectBaseScale;
        motion.Go(new Passage(path, start, behind, end, motion.Speed, NextDelay(path[end]), Runs));
    }

    private float NextDelay(BlockManager target)
    {
        if (_column != target._ColumnID || _frame != board.World.Frame)
            (_column, _frame, _fallen) = (target._ColumnID, board.World.Frame, 0);
        return Math.Min(Gap * _fallen++, LongestDelay);
    }

    /// <summary>A new candy comes from above its run of cells, even where the rules let it in further down.</summary>
    /// <param name="top">The cell above which the rules placed it.</param>
    public void Enter(Candy candy, BlockManager top)
    {
        if (!IsSeen)
            return;
        var place = PlaceOf(top);
        float lift = Runs.At(place).Top - GamePlay.ObjectBaseScale / 2 - place.Y;
        if (lift > GamePlay.ObjectBaseScale / 2)
            MotionOf(candy).Put(candy.Object.LocalPosition.AsVector2() + new Vector2(0, lift));
    }

    /// <summary>The first candies rain onto the empty board, the lowest row first, each from above its own run of cells.</summary>
    /// <param name="delay">Seconds before the first candy starts.</param>
    public void Fill(float delay)
    {
        if (!IsSeen)
            return;
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is not { } candy)
                continue;
            var place = PlaceOf(cell);
            var motion = MotionOf(candy);
            float start = delay + RowGap * (board.TotalRowCount - 1 - cell._RowID) + board.World.Looks.Range(0, RowGap);
            var above = place with { Y = Runs.At(place).Top + GamePlay.ObjectBaseScale / 2 };
            motion.Go(new Fall(above, place, Vector2.Zero, start, Runs, FirstFall));
        }
        board.Later(delay + FirstFall, () => board.PlayClip(GamePlaySounds.candyLandSound));
    }

    /// <summary>Two candies, already entered in each other's cells, change places.</summary>
    /// <param name="isRefused">The swap makes no match and will be reversed.</param>
    public void Swap(Candy? dragged, Candy? other, BlockManager start, BlockManager end, bool isRefused)
    {
        if (!IsSeen)
            return;
        Go(dragged, start, end, isInFront: true);
        Go(other, end, start, isInFront: false);

        void Go(Candy? candy, BlockManager from, BlockManager to, bool isInFront)
        {
            if (candy is null || MotionOf(candy) is var motion && motion.IsOn<Refusal>())
                return;
            motion.Go(isRefused
                ? new Refusal(PlaceOf(from), PlaceOf(to), isInFront)
                : new Exchange(PlaceOf(from), PlaceOf(to), isInFront));
        }
    }

    /// <summary>Whirls a candy around the board's centre until the shuffle deals it.</summary>
    public void Gather(Candy candy, Vector2 centre)
    {
        if (IsSeen && MotionOf(candy) is var motion)
            motion.Go(new Whirl(motion.Place, centre, board.World.Looks.Range(NearestOrbit, FarthestOrbit)));
    }

    /// <summary>The candies light up one after another, from the upper left corner to the lower right one.</summary>
    public void Gleam(float delay, float seconds)
    {
        if (!IsSeen)
            return;
        float step = seconds / (board.TotalRowCount + board.TotalColumnCount);
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is { } candy)
                Play(candy, new Gleam(delay + step * (cell._RowID + cell._ColumnID)));
        }
    }

    /// <summary>A candy is taken off the board.</summary>
    public void Pop(Candy candy)
    {
        if (IsSeen && MotionOf(candy) is var motion)
            motion.Play(new Pop(motion.Left, candy.Object.LocalScale.X));
    }

    /// <summary>Hides the candy's picture, because a flying copy takes over.</summary>
    public void Leave(Candy candy) => Play(candy, new Gone());

    /// <summary>Marks the candy under the pointer as held; null releases it.</summary>
    public void Hold(Candy? candy)
    {
        _held?.Release();
        _held = null;
        if (candy is not null)
            Play(candy, _held = new Hold());
    }

    /// <summary>Moves the picture along this way, in place of the one that it is on.</summary>
    public void Go(Candy candy, Way way)
    {
        if (IsSeen)
            MotionOf(candy).Go(way);
    }

    public void Play(Candy candy, Gesture gesture)
    {
        if (IsSeen)
            MotionOf(candy).Play(gesture);
    }

    /// <summary>Has a blast hit this candy, which the destruction pass has yet to take?</summary>
    public bool IsStruck(Candy candy) => candy.Object.Get<CandyMotion>()?.Plays<Struck>() == true;

    private static CandyMotion MotionOf(Candy candy) => candy.Object.GetOrAdd<CandyMotion>();

    private static Vector2 PlaceOf(BlockManager cell) => cell._Block.LocalPosition.AsVector2();
}
