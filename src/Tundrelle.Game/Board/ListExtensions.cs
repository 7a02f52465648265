namespace Tundrelle.Game.Board;

internal static class ListExtensions
{
    /// <summary>Adds what the list does not have yet.</summary>
    public static void AddOnce<T>(this List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }
}
