using Tundrelle.Game.Ads.House.Windows;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>The shipped list as a row for another screen. A click asks whether to visit the store.</summary>
public sealed class MoreGamesSettings : Component
{
    private const float ClickDelay = 0.3f;
    private const float ClickPause = 0.7f;

    protected override void OnFirstFrame()
    {
        var pages = Object.GetBelow<IconPages>()!;
        pages.Show(MoreAppsDetails.All.Select(static game => game.Icon));
        pages.Clicked += name => GameUIController.instance.AnswerTap(this, () => OpenClickedBannerURL(name), ClickDelay, ClickPause);
    }

    private static void OpenClickedBannerURL(string name)
    {
        var game = MoreAppsDetails.All.First(game => game.appName == name);
        if (StackManager.instance.SpawnUIScreen("RedirectionWarningScreen")?.Get<RedirectionWarningScreen>() is { } warning)
            (warning.ImgToSet, warning.URLToRedirect) = (game.Banner, game.googleUrl);
    }
}
