using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile;

/// <summary>A started game with a profile and the documents that ship with the game.</summary>
internal sealed class ProfileWorld
{
    private static readonly ResourceLibrary s_shipped = new(ContentRoot.File("data"));

    public ProfileWorld(IStore? store = null)
    {
        World = new(new() { Store = store, Content = new() { Files = s_shipped } });
        World.Log.Sink = Log.Add;
        Profile = new SceneObject(World, "UserProfile").Add<UserProfile>();
        World.Run(0.1);
    }

    public World World { get; }
    public UserProfile Profile { get; }
    public List<string> Log { get; } = [];

    /// <summary>The next start of the game on the same device.</summary>
    public ProfileWorld Restart()
    {
        World.Quit();
        return new(World.Store);
    }
}
