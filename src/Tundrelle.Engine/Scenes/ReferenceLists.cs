namespace Tundrelle.Engine.Scenes;

internal static class ReferenceLists
{
    /// <summary>
    /// Removes an item that the list holds at most once. Unlike <see cref="List{T}.Remove"/> it compares references, without a
    /// virtual call for each entry, and looks at the newest entries first.
    /// </summary>
    public static void RemoveReference<T>(this List<T> list, T item) where T : class
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (ReferenceEquals(list[i], item))
            {
                list.RemoveAt(i);
                return;
            }
        }
    }
}
