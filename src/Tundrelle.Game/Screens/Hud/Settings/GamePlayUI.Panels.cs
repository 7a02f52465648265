using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Settings;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The settings drawer, the back key and quitting.</summary>
public sealed partial class GamePlayUI
{
    /// <summary>The settings button with its drawer.</summary>
    public SettingsPanel_GamePlay? SettingsPanel { get => field.Live(); set; }

    public bool IsSettingsOpen => SettingsPanel?.isPanelOpen == true;

    public void CloseSettings() => SettingsPanel?.DeactivateSettingsPanel();

    public void ShowControls()
    {
        ShowPowerPanel();
        ShowSettingPanel();
    }

    public void HideControls()
    {
        HidePowerPanel();
        HideSettingPanel();
    }

    /// <summary>Slides the power bar and the settings button in after the opening. A lesson does that itself.</summary>
    public void ShowPanel()
    {
        if (GamePlay.instance?.helpLevel != true)
            Later(0.5f, ShowControls);
    }

    public void ShowSettingPanel()
    {
        if (!UserProfile.IsIntroLevel && !isVideoRecordEnabled)
            SettingsPanel?.Object.RestartTween("GP-1", below: true);
    }

    public void HideSettingPanel() => SettingsPanel?.Object.RestartTween("GP-0", below: true);

    /// <summary>The back key opens and closes the drawer; it never leaves the level.</summary>
    public bool OnBackButton()
    {
        if (!UserProfile.IsIntroLevel)
            SettingsPanel?.OnSettingsMainButtonPressed(ignoreTouch: true);
        return false;
    }

    /// <summary>Closes the drawer and opens the quit confirmation.</summary>
    public void OnQuitButtonPressed()
    {
        CatAndPandaCharacter?.PlayIdleAnimation();
        SettingsPanel?.ToggleSettingsPanel();
        LevelScreenEvents.Current.Exit.OpenQuitConfirmation();
    }

    /// <summary>Opens the drawer, which pauses the level, when the window loses the focus.</summary>
    private void OnAppPauseResumeHandle(bool isPaused)
    {
        if (isPaused && !GameMode.withCreator && !UserProfile.IsIntroLevel && PlayersTurn.IsNow
            && !LevelScreenEvents.Current.PauseVetoes.Exists(static veto => veto()))
        {
            SettingsPanel?.OnSettingsMainButtonPressed(ignoreTouch: false);
        }
    }
}
