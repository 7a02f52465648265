using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Results;

/// <summary>
/// A result window over the level screen. Closing it returns to the map. A level that was started alone has no map: its result
/// cannot be closed, and leads straight to a level.
/// </summary>
public abstract class ResultScreen : Popup, INavigationController, IWindowClosed, IPausesLevel
{
    private const float LoadTime = 1;

    public ScreenName ReportedAs { get; set; }

    public SceneObject? btnClose { get; set; }

    public PanelHost? Host { get; set; }

    /// <summary>The boss of the level that has just ended, while its board still exists.</summary>
    protected static BossElement? Boss => GamePlay.instance is { } board ? BossElement.Of(board) : null;

    protected static EpisodeLevelData EpisodeData => EpisodeScreenManager.EpisodeData;

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    public bool OnBackButton() => !LevelLauncher.IsAlone;

    public virtual void OnWindowClosed() => ReturnToMap();

    /// <summary>Removes the board and all windows above the map or, on the designers' short path, above the menu.</summary>
    public static void ReturnToMap()
    {
        GamePlayUI.instance.ResetLevel();
        StackManager.instance.ReturnTo(GameMode.TakesShortPath ? MainScene.ScreenName : EpisodeScreenManager.ScreenName, LoadTime);
    }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ReportedAs);
        btnClose?.Active = !LevelLauncher.IsAlone;
        Host?.Show(Boss?.Objective);
    }

    /// <summary>Returns to the map, which opens the booster screen of the current level after its own popups.</summary>
    protected void CloseForBoostScreen()
    {
        EpisodeData._callBoostScreen = true;
        Close();
    }
}
