using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Ui;

namespace Tundrelle.Play.Benchmarks;

/// <summary>Moves per second, including their cascades, on one core.</summary>
internal sealed class PlainMoves : IBenchmark
{
    public string Name => "moves.plain";

    public string Unit => "moves/s";

    public double Measure()
    {
        var board = PlainLevel.Open();
        var finder = new MoveFinder(board);
        return Speed.Rate(() => Play(board, finder), TimeSpan.FromSeconds(0.6));
    }

    private static void Play(GamePlay board, MoveFinder finder)
    {
        finder.Search(oneSpecialIsEnough: false);
        if (finder.NormalMatchProbability.Count > 0)
            Swap(board, board.World.Looks.Pick(finder.NormalMatchProbability));
        else if (finder.PowerProbability is [.., { SwapingBlock: not null } pair])
            Swap(board, pair);
        else if (finder.PowerProbability.Count > 0)
            board.Start(GameProcess.instance!.triggerThis(finder.PowerProbability[^1].CurrentBlock));
        else
            throw new InvalidOperationException("The board did not deal itself anew.");
        if (IsStill(board))
            throw new InvalidOperationException("The move did not begin.");
        if (!board.World.RunUntil(() => IsStill(board)))
            throw new InvalidOperationException("The move did not end.");
    }

    private static void Swap(GamePlay board, MatchMaker move)
    {
        MatchIndicator.instance!.StopHint();
        board.Start(board.SwipeThisCandys(move.CurrentBlock, move.SwapingBlock!, doCheckForMatch: true, doReswipe: true));
    }

    private static bool IsStill(GamePlay board)
        => InputController.canInput && !board.Work.isAutoMatchOn && !board.Work.shuffling;
}
