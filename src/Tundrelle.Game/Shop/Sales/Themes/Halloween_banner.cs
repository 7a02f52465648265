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

    /// <summary>The map shows it once, to a player who may enter the episode and has won none of its levels.</summary>
    public static void QueueOnMap()
    {
        if (UserProfile.IsThemeInSeason && UserProfile.lastUnlokedLevel > UserProfile.UnlockLevelForTheme
            && UserProfile.Theme_lastUnlokedLevel <= 1 && World.Current.Preferences.GetInt(Announced) == 0)
        {
            EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window("Halloween_Banner", PopupPriority.RuntimeCondition));
        }
    }

    [Bound]
    public void OnClosePressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        UserProfile.instance?.GetThemeLevelDetails(UserProfile.CurrentTheme);
        txtToSet.setTextWithID("christmasholidays_msg", new TextFormation("##", UserProfile.TotalThemeLevles));
        World.Preferences.SetInt(Announced, 1);
    }
}
