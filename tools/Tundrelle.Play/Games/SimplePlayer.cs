using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>
/// A greedy player that looks one move ahead: it scores each move by its progress on the goals and by the special that
/// it would make. Cascades are ignored.
/// </summary>
internal sealed class SimplePlayer
{
    private readonly GamePlay _board;
    private readonly GoalSense _goals;
    private readonly HashSet<BlockManager> _cleared = [];
    private (int Value, int Row) _bestValue = (int.MinValue, 0);
    private PlayerMove? _best;

    private SimplePlayer(GamePlay board)
    {
        _board = board;
        _goals = new GoalSense(board);
    }

    /// <summary>The move to make; null when the board has none and needs a shuffle.</summary>
    public static PlayerMove? Choose(GamePlay board)
    {
        var player = new SimplePlayer(board);
        player.Look();
        return player._best;
    }

    private void Look()
    {
        var moves = new MoveFinder(_board);
        moves.Search(oneSpecialIsEnough: false);
        foreach (var move in moves.PowerProbability)
        {
            if (move.SwapingBlock is { } other)
                Consider(move, Reach.OfPair(_board, move.CurrentBlock, other), _goals.WorthOfPair(move.CurrentBlock, other));
        }
        foreach (var cell in _board.Cells)
        {
            if (cell._BlockType.IsPlayable && Reach.CanFire(cell))
                Consider(new MatchMaker(cell, null, null), Reach.Of(_board, cell), _goals.WorthOfTap(cell));
        }
        ConsiderMatches(moves.ButterflyMatchProbalility, _goals.FiveInARow);
        ConsiderMatches(moves.BombMatchProbalility, _goals.CornerOrCross);
        ConsiderMatches(moves.StripeMatchProbability, _goals.FourInARow);
        ConsiderMatches(moves.FourMatchProbability, _goals.SquareOfFour);
        ConsiderMatches(moves.NormalMatchProbability, 0);
    }

    private void ConsiderMatches(List<MatchMaker> moves, int worth)
    {
        foreach (var move in moves)
        {
            var end = move.SwapingBlock!;
            int color = move.CurrentBlock._Candy!.Color;
            int value = worth + _goals.Color(move.CurrentBlock) - _goals.Color(end) + _goals.Beside(end, color);
            _cleared.Clear();
            _cleared.Add(end);
            foreach (var partner in move.MatchingBlocks!)
            {
                value += _goals.Beside(partner, color);
                _cleared.UnionWith(Reach.Of(_board, partner));
            }
            if (!move.CurrentBlock._Candy.IsPlain)
                _cleared.UnionWith(Reach.Of(_board, end, move.CurrentBlock._Candy.Kind));
            Consider(move, _cleared, value);
        }
    }

    private void Consider(MatchMaker move, IEnumerable<BlockManager> cleared, int worth)
    {
        // Ties go to the lowest move, which shifts the most candies.
        var value = (worth + cleared.Sum(_goals.Cleared), move.CurrentBlock._RowID);
        if (value.CompareTo(_bestValue) <= 0)
            return;
        _bestValue = value;
        _best = PlayerMove.Of(move.CurrentBlock, move.SwapingBlock);
    }
}
