namespace Tundrelle.Game.Board;

/// <summary>Questions about what stands where.</summary>
public sealed partial class GamePlay
{
    /// <summary>The cells with a plain candy that can be swapped.</summary>
    public List<BlockManager> GetNormalBlocks()
        => [.. Cells.Where(static cell => cell.HasFreePlainCandy)];

    /// <summary>The cells with a plain candy that can be swapped, in random order.</summary>
    public List<BlockManager> ShuffledNormalBlocks()
    {
        var cells = GetNormalBlocks();
        World.Rules.Shuffle(cells);
        return cells;
    }

    public int GetNoramalBlockCounts() => GetNormalBlocks().Count;

    /// <summary>The cells that hold anything.</summary>
    public List<BlockManager> GetAllBlocks() => [.. Cells.Where(static cell => cell._Candy is not null)];
}
