using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;
using ConveyorEntry = Tundrelle.Game.Level.Documents.Conveyor;

namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>Rows and columns that shift their candies by one cell, every so many moves or seconds.</summary>
public sealed class ConveyorElement : Element
{
    private readonly List<Belt> _belts = [];

    /// <summary>The seconds counted for conveyors that shift by time.</summary>
    public int moveTimeCounter { get; private set; }

    public override long State => moveTimeCounter;

    public override bool NeedsClock => MovingMode == ConveyorMode.Time;

    private ConveyorMode MovingMode => Level.Conveyors.Mode;

    public override bool IsIn(LevelDocument level) => level.Conveyors.Rows.Count + level.Conveyors.Columns.Count > 0;

    public override LevelDocument Vary(LevelDocument level, Chance chance)
    {
        var mode = chance.Range(0, 3) == 0 ? ConveyorMode.Time : ConveyorMode.Moves;
        return level with { Conveyors = new() { Rows = AnyLines(level.Grid.Rows), Columns = AnyLines(level.Grid.Columns), Mode = mode } };

        ConveyorEntry[] AnyLines(int lines)
            => [.. Range(1, chance.Range(0, 4)).Select(_ => new ConveyorEntry(chance.Range(0, lines), chance.Range(0, 2), chance.Range(1, 5)))];
    }

    /// <summary>Makes the level's belts, rows first.</summary>
    public void Lay()
    {
        _belts.AddRange(Level.Conveyors.Rows.Select(row => new Belt(Board, row, isRow: true)));
        _belts.AddRange(Level.Conveyors.Columns.Select(column => new Belt(Board, column, isRow: false)));
        if (!World.IsHeadless)
            Board.Object.Add<ConveyorView>().Show(Board, _belts);
    }

    /// <summary>After a counted move: counts the rows or the columns down and shifts those that are due.</summary>
    public IEnumerator<Wait>? TakeTurn(bool rows) => MovingMode == ConveyorMode.Moves ? Advance(rows, Board.Counters.MovesMade) : null;

    /// <summary>Counts a second. A shift that is due while the board is busy, a power is aimed or a lesson runs is left out.</summary>
    public IEnumerator<Wait>? Tick()
    {
        if (!NeedsClock)
            return null;
        int second = ++moveTimeCounter;
        if (Board.IsIdle && !PlayState.isPowerInUse && !PlayState.isHelpOnScreen && _belts.Exists(belt => belt.IsDue(second)))
            return ShiftBetweenMoves(second);
        foreach (var belt in _belts)
            belt.View?.CountDown(belt.Left(second));
        return null;
    }

    private IEnumerator<Wait> ShiftBetweenMoves(int second)
    {
        using (Board.Pending.Moving())
        {
            if (Advance(rows: true, second) is { } rows)
                yield return Board.Start(rows);
            if (Advance(rows: false, second) is { } columns)
                yield return Board.Start(columns);
        }
        Board.Start(Board.afterMove(countMove: false, affected: false));
    }

    /// <summary>Null when no belt is due.</summary>
    private IEnumerator<Wait>? Advance(bool rows, int count)
    {
        var due = new List<Belt>();
        foreach (var belt in _belts.Where(belt => belt.IsRow == rows))
        {
            if (belt.IsDue(count))
                due.Add(belt);
            else
                belt.View?.CountDown(belt.Left(count));
        }
        if (due.Count == 0)
            return null;
        MatchIndicator.instance?.StopHint();
        InputController.instance.DisableInput();
        return new ConveyorShift(Board, due).Run();
    }
}
