using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Picks any move that the rules allow. A level that is won with such moves asks nothing of the player.</summary>
internal static class RandomMoves
{
    /// <summary>Null when the board has no move and needs a shuffle.</summary>
    public static PlayerMove? Choose(GamePlay board, Chance chance)
    {
        var finder = new MoveFinder(board);
        finder.Search(oneSpecialIsEnough: false);
        List<MatchMaker> moves = [.. finder.PowerProbability, .. finder.FourMatchProbability, .. finder.NormalMatchProbability];
        return moves.Count == 0 ? null : chance.Pick(moves) is var move ? PlayerMove.Of(move.CurrentBlock, move.SwapingBlock) : null;
    }
}
