using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>Announces the episode of the seasonal theme, whichever theme that is.</summary>
public sealed class Halloween_banner : Popup
{
    private const string Announced = "isThemeUnlocked";

    public Label txtToSet { get; set; } = null!;

    /// <summary>The regular map shows it once, to a player who may enter the episode and has won none of its levels.</summary>
    private static bool IsDue => UserProfile.IsThemeInSeason && UserProfile.lastUnlokedLevel > UserProfile.UnlockLevelForTheme
        && NowPlaying.IsRegular && UserProfile.Theme_lastUnlokedLevel <= 1
        && World.Current.Preferences.GetInt(Announced) == 0;

    public static void QueueOnMap() => EpisodeScreenManager.QueueIfDue("Halloween_Banner", PopupPriority.RuntimeCondition, static () => IsDue);

    [Bound]
    public void OnOkButtonPressed() => Answer(() =>
    {
        if (UserProfile.lastUnlokedLevel > UserProfile.UnlockLevelForTheme)
            EpisodeScreenManager.instance?.callThemeEpisode();
        Close();
    });

    [Bound]
    public void OnClosePressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        UserProfile.instance?.LoadSeasonalTheme();
        txtToSet.setTextWithID("christmasholidays_msg", new TextFormation("##", UserProfile.TotalThemeLevles));
        World.Preferences.SetInt(Announced, 1);
    }
}
