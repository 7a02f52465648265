using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Social.Connect;
using Tundrelle.Game.Social.Demo;
using Tundrelle.Game.Social.Standings;

namespace Tundrelle.Game.Social;

/// <summary>Adds friends to the game. The only network that ships is the sample one of --demo.</summary>
internal static class SocialFeature
{
    public static void AddTo(World world)
    {
        var manager = FacebookManager.instance;
        if (GameMode.IsDemo && !SocialAccount.HasNetwork)
            manager.Use(new SampleNetwork(world));
        UserProfile.Ready += manager.Begin;
        DataBaseManager.instance.OnUserChanged += static isAnotherUser =>
        {
            if (!isAnotherUser)
                return;
            EpisodeScreenManager.Resetdata();
            // A rescue offer leads to the login too. The former player's level must not be won for the new one.
            if (GameProcess.instance is not null)
                ResultScreen.ReturnToMap();
        };
        if (!SocialAccount.HasNetwork)
            return;

        var (menu, launches) = (world.Shared<MenuEvents>(), new FrequencyManager());
        menu.ControllersStarted += _ => launches.ShowAdOnAppLuanch();
        // First, so that it still sees the bonuses as pending.
        menu.PopupSources.Insert(0, launches.ShowFacebookPopup);
        var map = world.Shared<MapEvents>();
        map.SideButtons.Add(new(MapSide.Right, "btn-inbox", "Parts/Social/InboxButton", static () => Constants.isFacebookAvaiable));
        map.Shown += static () => EpisodeScrollManager.Instance?.Object.GetOrAdd<FacebookEpisodeFriendsData>().ShowFriendsData();
    }
}
