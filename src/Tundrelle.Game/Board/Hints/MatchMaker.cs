namespace Tundrelle.Game.Board.Hints;

/// <summary>A move that the player could make.</summary>
/// <param name="CurrentBlock">The cell whose candy moves, or the special to tap.</param>
/// <param name="SwapingBlock">The cell it moves to; none for a tap.</param>
/// <param name="MatchingBlocks">The cells that it lines up with; none for moves with specials.</param>
public sealed record MatchMaker(BlockManager CurrentBlock, BlockManager? SwapingBlock, IReadOnlyList<BlockManager>? MatchingBlocks);
