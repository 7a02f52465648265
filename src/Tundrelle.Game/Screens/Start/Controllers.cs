using Tundrelle.Game.Cloud;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Start;

/// <summary>
/// Starts everything that keeps or sends the player's data: profile, analytics and cloud. Its object stays inactive until the
/// player has consented.
/// </summary>
public sealed class Controllers : Component
{
    /// <summary>Starts them without asking. The profile's records are there after its first frame.</summary>
    public static UserProfile Begin(World world)
    {
        var profile = new SceneObject(world, nameof(UserProfile)).Add<UserProfile>();
        profile.Object.KeepAcrossScenes();
        FirebaseController.Instance.Begin(profile);
        DataBaseManager.instance.Begin(profile, LevelFiles.FaultOf);
        profile.Later(0, static () => _ = SessionManager.instance);
        world.Shared<MenuEvents>().OnControllersStarted(profile);
        return profile;
    }

    protected override void OnCreate()
    {
        if (UserProfile.instance is null)
            Begin(World);
    }
}
