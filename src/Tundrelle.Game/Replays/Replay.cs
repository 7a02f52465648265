using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.State;

namespace Tundrelle.Game.Replays;

/// <summary>Makes a recording's moves in a world that plays its level, and compares the state hash after each.</summary>
/// <param name="pause">Seconds that the settled board rests before each move. Levels with a clock get none: it would change the game.</param>
public sealed class Replay(World world, Recording recording, double pause = 0)
{
    private LevelWatch? _level;
    private int _made;
    private double _madeAt;
    private double? _settledAt;

    /// <summary>Raised for each move with its number, counted from 1.</summary>
    public event Action<int, PlayerMove>? Moved;

    /// <summary>Raised when the board has settled after the move of that number.</summary>
    public event Action<int>? Settled;

    /// <summary>The first difference from the recording; no move is made after it.</summary>
    public string? Difference { get; private set; }

    public bool IsDone { get; private set; }

    /// <summary>To be called after each step of the world.</summary>
    public void Advance()
    {
        if (IsDone)
            return;
        if (GamePlay.instance is not null)
            _level ??= new LevelWatch();
        if (_level?.IsSettled != true || GamePlay.instance is not { } board)
        {
            if (_settledAt is null && world.Time - _madeAt > LevelWatch.Patience)
                Fail("the board never settled");
            return;
        }
        if (_settledAt is null)
            Compare(board);
        if (!IsDone && (board.HasClock || world.Time - _settledAt >= pause))
            MakeNext(board);
    }

    private void Compare(GamePlay board)
    {
        _settledAt = world.Time;
        IsDone = _made == recording.Moves.Count;
        if (_made == 0)
            return;
        Settled?.Invoke(_made);
        if (recording.Moves[_made - 1].Hash is { } hash && hash != StateHash.Of(board))
            Fail("the board differs");
        else if (_level!.IsOver && !IsDone)
            Fail("the level is over, but more moves are recorded");
    }

    private void MakeNext(GamePlay board)
    {
        var move = recording.Moves[_made++].Move;
        (_madeAt, _settledAt) = (world.Time, null);
        if (board.CellAt(move.Row, move.Column) is null || board.CellAt(move.ToRow, move.ToColumn) is null)
        {
            Fail("there is no such cell");
            return;
        }
        Moved?.Invoke(_made, move);
        move.Make(board, world.FindComponent<GamePlayInput>()!);
    }

    private void Fail(string reason)
    {
        Difference = _made == 0 ? reason : $"move {_made}, {recording.Moves[_made - 1].Move}: {reason}";
        IsDone = true;
    }
}
