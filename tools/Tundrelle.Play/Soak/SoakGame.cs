using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Ui;

namespace Tundrelle.Play.Soak;

/// <summary>One random level, played by somebody who swaps and taps without a plan.</summary>
sealed class SoakGame
{
    private const int LongestGame = 60;

    /// <summary>Seconds of the game. On a large board with three colours a cascade can go on for minutes.</summary>
    private const double LongestMove = 3600;
    private const double RecyclingTime = 0.5;

    /// <summary>A level is won as soon as nothing matches; cells that only fill from the side have their turn after that.</summary>
    private const double ClosingTime = 30;

    private readonly World _world;
    private readonly Chance _chance;
    private readonly List<string> _log = [];
    private string _before = "";
    private string _move = "";

    public SoakGame(ulong seed)
    {
        _world = new World(new WorldOptions { Seed = seed });
        _world.Log.Sink = _log.Add;
        _chance = new Chance(~seed);
    }

    public int Swaps { get; private set; }

    /// <summary>What went wrong, with the board and the move before it; null when nothing did.</summary>
    public string? Play()
    {
        var session = GameProcess.Begin(_world, RandomLevel.Make(_chance), "random level");
        if (!_world.RunUntil(() => session.introDone || session.Failure is not null, LongestMove) || session.Failure is not null)
            return Report("the level did not open");
        var board = GamePlay.instance!;
        while (Swaps < LongestGame)
        {
            if (!_world.RunUntil(() => IsStill(board), LongestMove))
                return Report($"the board does not come to rest:\n{BoardText.Write(board)}");
            bool isOver = board.Outcome.gameOver || board.Outcome.gameComplete;
            _world.Run(isOver ? ClosingTime : RecyclingTime);
            if (!IsStill(board))
                continue;
            if (_log.Count > 0)
                return Report("errors in the log");
            if (BoardCheck.FindFault(board, session) is { } fault)
                return Report($"{fault}:\n{BoardText.Write(board)}");
            if (isOver)
                return null;
            _before = BoardText.Write(board);
            Move(board, session);
            Swaps++;
        }
        return null;
    }

    private static bool IsStill(GamePlay board)
        => InputController.canInput && !board.Work.isAutoMatchOn && !board.Work.shuffling || board.Outcome.gameOver;

    /// <summary>A known move, a tap, or any two neighbours.</summary>
    private void Move(GamePlay board, GameProcess session)
    {
        var from = _chance.Pick(board.Cells.ToList());
        var to = _chance.Pick(from._AdjacentBlocks);
        if (_chance.Coin() && MatchIndicator.instance!.Moves.NormalMatchProbability is { Count: > 0 } moves)
        {
            var move = _chance.Pick(moves);
            (from, to) = (move.CurrentBlock, move.SwapingBlock!);
        }
        if (_chance.Range(0, 10) == 0)
        {
            _move = $"tap on {from}";
            session.Start(session.triggerThis(from));
            return;
        }
        _move = $"swap of {from} and {to}";
        if (!from._BlockType.IsPlayable || !to._BlockType.IsPlayable || from._Candy is null || to._Candy is null)
            return;
        MatchIndicator.instance!.StopHint();
        board.Work.TouchSwipeDirection = from._ColumnID == to._ColumnID ? 1 : 2;
        board.Start(board.SwipeThisCandys(from, to, doCheckForMatch: true, doReswipe: true));
    }

    private string Report(string fault)
        => $"move {Swaps}, {_move}: {fault}\n{string.Join('\n', _log.Take(3))}\nthe board before:\n{_before}";
}
