using System.Text;

namespace Tundrelle.Game.Profile;

/// <summary>
/// Stores downloads and lists their names in a file. The data folder may be anywhere and hold other people's files, so an erasure goes
/// by this list and never deletes a folder.
/// </summary>
public static class DownloadedFiles
{
    private const string ListFile = "Tundrelle.downloads";

    private sealed class State
    {
        public HashSet<string> Names { get; } = [.. Encoding.UTF8.GetString(World.Current.Store.Read(ListFile) ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries)];
    }

    private static HashSet<string> Names => World.Current.Shared<State>().Names;

    public static void Write(string name, byte[] content)
    {
        var store = World.Current.Store;
        if (Names.Add(name))
            store.Write(ListFile, Encoding.UTF8.GetBytes(string.Join('\n', Names)));
        store.Write(name, content);
    }

    internal static void DeleteAll()
    {
        foreach (string name in Names.Append(ListFile))
            World.Current.Store.Delete(name);
        Names.Clear();
    }
}
