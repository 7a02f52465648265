using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile;

/// <summary>A started game with a profile and the documents that ship with the game.</summary>
internal sealed class ProfileWorld
{
    private static readonly ResourceLibrary s_shipped = new(ContentRoot.File("data"), ContentRoot.File("texts"));

    /// <param name="files">Shipped files in place of the game's own.</param>
    public ProfileWorld(IStore? store = null, ResourceLibrary? files = null)
    {
        World = new(new() { Store = store, Content = new() { Files = files ?? s_shipped }, Clock = () => Now });
        World.Log.Sink = Log.Add;
        Profile = new SceneObject(World, "UserProfile").Add<UserProfile>();
        World.Run(0.1);
    }

    public World World { get; }
    public UserProfile Profile { get; }
    public List<string> Log { get; } = [];

    /// <summary>The device's clock. It stands still unless the test moves it.</summary>
    public DateTime Now { get; set; } = new(2026, 1, 10, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>A data folder with these plain files.</summary>
    public static MemoryStore Folder(params (string Name, string Text)[] files)
    {
        var store = new MemoryStore();
        foreach (var (name, text) in files)
            store.Write(name, System.Text.Encoding.UTF8.GetBytes(text));
        return store;
    }

    /// <summary>The next start of the game on the same device.</summary>
    public ProfileWorld Restart()
    {
        World.Quit();
        return new(World.Store);
    }
}
