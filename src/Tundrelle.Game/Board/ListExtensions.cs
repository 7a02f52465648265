namespace Tundrelle.Game.Board;

internal static class ListExtensions
{
    /// <summary>Adds what the list does not have yet.</summary>
    public static void AddOnce<T>(this List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }

    /// <summary>Adds a cell unless the list has it. Comparing references here saves a virtual call for each entry.</summary>
    public static void AddOnce(this List<BlockManager> cells, BlockManager cell)
    {
        foreach (var listed in cells)
        {
            if (listed == cell)
                return;
        }
        cells.Add(cell);
    }
}
