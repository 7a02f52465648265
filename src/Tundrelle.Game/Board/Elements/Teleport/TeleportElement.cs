using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Teleport;

/// <summary>A candy that falls into an entry comes out of its exit. Gravity follows the paths that are laid here.</summary>
public sealed class TeleportElement : Element
{
    /// <summary>A gap that candies do not fall past.</summary>
    private const int ClosedGap = 1;

    public override bool IsIn(LevelDocument level) => level.Teleports.Count >= 2;

    public override void Check(LevelDocument level, string file)
    {
        if (new TeleportChains(level).FindRing() is { } entry)
            throw new LevelDocumentException(file, "teleportBlocks", 0, 0, $"candies that fall into {entry.Row}_{entry.Column} would come back to it for ever");
    }

    public override LevelDocument Vary(LevelDocument level, Chance chance)
    {
        var cells = level.Grid.Cells.SelectMany(static (row, r) => row.Select((cell, c) => (cell.Code, Place: new CellPosition(r, c))))
            .Where(static cell => cell.Code.HasGround).Select(static cell => cell.Place).ToList();
        chance.Shuffle(cells);
        var varied = level with { Teleports = [.. cells.Take(2 * chance.Range(1, 5))] };
        return new TeleportChains(varied).FindRing() is null ? varied : level;
    }

    /// <summary>Links the cells of each teleport and lays the fall path of each chain.</summary>
    public void teleportSetUp()
    {
        var chains = new TeleportChains(Level);
        foreach (var chain in chains.Join())
        {
            var cells = chain.ConvertAll(CellAt);
            for (int i = 0; i < cells.Count; i += 2)
                Link(cells[i], cells[i + 1]);
            Board.Rules.teleportObjectsList.Add(cells);
            Board.Rules.teleportColumns.Add(new FallPath(chains.PathOf(chain).Select(CellAt), hasTeleports: true));
        }
        if (!World.IsHeadless)
            Board.Object.Add<TeleportMarkers>().Show(Board);
    }

    private static void Link(BlockManager entry, BlockManager exit)
    {
        (entry.TeleportExit, exit.TeleportEntry) = (exit, entry);
        Close(entry._DownAdjacentBlock);
        Close(exit._UpAdjacentBlock);
    }

    private static void Close(BlockManager? cell)
    {
        if (cell is { _BlockType.IsGap: true })
            cell._BlockType = ClosedGap;
    }

    private BlockManager CellAt(CellPosition place) => Board.CellAt(place.Row, place.Column)!;
}
