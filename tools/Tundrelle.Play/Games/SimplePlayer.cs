using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Games;

/// <summary>Plays like somebody who sees one move ahead: the biggest shape on the board, what the level asks for first.</summary>
static class SimplePlayer
{
    /// <summary>The move to make; null on a board without any, which the game deals anew.</summary>
    public static PlayerMove? Choose(GamePlay board)
    {
        var moves = new MoveFinder(board);
        moves.Search(oneSpecialIsEnough: false);
        (int Value, MatchMaker? Move) best = (int.MinValue, null);
        Consider(moves.PowerProbability, 60);
        Consider(moves.ButterflyMatchProbalility, 50);
        Consider(moves.BombMatchProbalility, 40);
        Consider(moves.FourMatchProbability, 32);
        Consider(moves.StripeMatchProbability, 30);
        Consider(moves.NormalMatchProbability, 10);
        return best.Move is { } move ? PlayerMove.Of(move.CurrentBlock, move.SwapingBlock) : null;

        void Consider(List<MatchMaker> found, int worth)
        {
            foreach (var move in found)
            {
                int value = worth + Goals(board, move);
                if (value > best.Value)
                    best = (value, move);
            }
        }
    }

    /// <summary>What a move does for the level: ordered colours, snow under the match, walnuts beside it.</summary>
    private static int Goals(GamePlay board, MatchMaker move)
    {
        int value = 0;
        if (move.MatchingBlocks is { } partners && board.Rules.orderNo.Contains(move.CurrentBlock._Candy!.Color - 1))
            value += 5 * (partners.Count + 1);
        foreach (var cell in (move.MatchingBlocks ?? []).Append(move.SwapingBlock ?? move.CurrentBlock))
        {
            if (board.Rules.IsOpen(LevelObjective.Jelly))
                value += 6 * cell._BlockType.JellyLayers;
            value += 4 * cell._AdjacentBlocks.Count(static other => other._BlockType.StoneLayers > 0);
        }
        return value;
    }
}
