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
    private readonly MoveFinder _moves;
    private GoalSense _goals = null!;
    private readonly CellSet _cleared = new();
    private (int Value, int Row) _bestValue = (int.MinValue, 0);
    private PlayerMove? _best;

    public SimplePlayer(GamePlay board)
    {
        _board = board;
        _moves = new MoveFinder(board);
    }

    /// <summary>The move to make; null when the board has none and needs a shuffle.</summary>
    public static PlayerMove? Choose(GamePlay board) => new SimplePlayer(board).Choose();

    /// <inheritdoc cref="Choose(GamePlay)"/>
    public PlayerMove? Choose()
    {
        (_best, _bestValue) = (null, (int.MinValue, 0));
        _goals = new GoalSense(_board);
        Look();
        return _best;
    }

    private void Look()
    {
        var moves = _moves;
        moves.Search(oneSpecialIsEnough: false);
        foreach (var move in moves.PowerProbability)
        {
            if (move.SwapingBlock is { } other)
                Consider(move, _goals.WorthOfPair(move.CurrentBlock, other) + Reach.OfPair(_board, move.CurrentBlock, other).Sum(_goals.Cleared));
        }
        foreach (var cell in _board.Cells)
        {
            if (cell._BlockType.IsPlayable && Reach.CanFire(cell))
                Consider(new MatchMaker(cell, null, null), _goals.WorthOfTap(cell) + Reach.Of(_board, cell).Sum(_goals.Cleared));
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
            value += Clear(end) + Fire(end, move.CurrentBlock._Candy);
            foreach (var partner in move.MatchingBlocks!)
                value += _goals.Beside(partner, color) + Fire(partner, partner._Candy!);
            Consider(move, value + _goals.WorthForPair(move));
        }
    }

    /// <summary>The value of what a match of that candy on the cell clears.</summary>
    private int Fire(BlockManager cell, Candy candy) => candy.IsPlain ? Clear(cell) : Reach.Of(_board, cell, candy.Kind).Sum(Clear);

    /// <summary>The value of clearing a cell; nothing if the move in question has cleared it already.</summary>
    private int Clear(BlockManager cell) => _cleared.Add(cell) ? _goals.Cleared(cell) : 0;

    private void Consider(MatchMaker move, int worth)
    {
        // Ties go to the lowest move, which shifts the most candies.
        var value = (worth, move.CurrentBlock._RowID);
        if (value.CompareTo(_bestValue) <= 0)
            return;
        _bestValue = value;
        _best = PlayerMove.Of(move.CurrentBlock, move.SwapingBlock);
    }
}
