using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>Adds the map's rate button, the gift before a review prompt and the announcement of an update.</summary>
internal static class ReviewsFeature
{
    public static void AddTo(World world)
    {
        var map = world.Shared<MapEvents>();
        map.SideButtons.Add(new(MapSide.Right, "rateUSBtn", "Parts/Reviews/MapButton", static () => RateUs_Manage.CanRate));
        map.PopupSources.Add(static () =>
        {
            if (GameUpdateScreen.doShowUpdateScreen)
                EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window(nameof(GameUpdateScreen), PopupPriority.GameUpdate));
        });
        world.Shared<LevelScreenEvents>().GoalsShown += static _ =>
        {
            if (GameProcess.instance is { } session && UserProfile.instance is not null)
                session.Start(nameof(InGameReviewRewards), InGameReviewRewards.StartInGameRewards(session));
        };
        world.Shared<LevelEvents>().HoldsLesson = static () => GameProcess.instance?.IsRunningRoutine(nameof(InGameReviewRewards)) == true;
    }
}
