using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>Announces a newer version, once in each run of the game, and leads to the store.</summary>
public sealed class GameUpdateScreen : Popup
{
    private sealed class Shared
    {
        public bool WasShown;
    }

    public static bool doShowUpdateScreen
        => !World.Current.Shared<Shared>().WasShown
            && UserProfile.instance is { RateUsURL.Length: > 0 } profile
            && Version.TryParse(FirebaseController.remoteConfig.gameupdate_version, out var newest)
            && Version.TryParse(profile.AppVersion, out var running)
            && newest > running;

    [Bound]
    public void OnUpdatePressed() => Answer(() =>
    {
        if (UserProfile.instance is { } profile && World.Web.Open(profile.RateUsURL) && FirebaseController.remoteConfig.gameupdate_coin > 0)
            World.Preferences.SetString(RewardPopups.VersionKey, profile.AppVersion);
        Close();
    });

    protected override void OnFirstFrame()
    {
        World.Shared<Shared>().WasShown = true;
        Object.PlaySound("updateNews");
    }
}
