namespace Tundrelle.Game.Board.Match;

/// <summary>A piece whose matches never make a special: the matched pieces merge into the examined one instead.</summary>
public interface IMerges
{
    /// <summary>Afterwards the lists of the match hold exactly the cells to remove.</summary>
    /// <param name="cell">The examined cell, on which this piece stands.</param>
    /// <param name="witnesses">The cells on which a wired piece of its kind may prevent the merge.</param>
    /// <returns>False when it was prevented.</returns>
    bool Merge(BlockManager cell, List<List<BlockManager>> match, IEnumerable<BlockManager> witnesses);
}
