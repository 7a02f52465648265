using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Settings;

/// <summary>The in-level settings drawer. The level is paused while it is open.</summary>
public sealed class SettingsPanel_GamePlay : Component
{
    private const float ActionDelay = 0.5f;
    private const float TogglePause = 0.6f;
    private const float OpeningPause = 1;
    private const float ClosingSeconds = 0.15f;

    /// <summary>The drawer's content; active only while the drawer is open or closing.</summary>
    public SceneObject? SettingContent { get => field.Live(); set; }

    public Label? txtLevelNumber { get => field.Live(); set; }

    /// <summary>Darkens what lies behind the drawer.</summary>
    public SceneObject? BlackBG { get => field.Live(); set; }

    public bool isPanelOpen { get; private set; }

    /// <summary>Handles the settings button: toggles the drawer.</summary>
    /// <param name="ignoreTouch">Toggles it even while the board is busy.</param>
    [Bound]
    public void OnSettingsMainButtonPressed(bool ignoreTouch)
    {
        // Not PlayersTurn: the same button closes the drawer, which pauses the level.
        bool isFree = InputController.canInput && InputController.allowTouch && GamePlay.instance?.Work.isAutoMatchOn != true;
        if (!ignoreTouch && !isFree)
            return;
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        InputController.instance.DisableInputForDelay(TogglePause);
        if (GamePlayUI.instance.isHelpOnScreen)
            return;
        if (isPanelOpen)
            DeactivateSettingsPanel();
        else
            ActivateSettingsPanel();
    }

    public void ToggleSettingsPanel()
    {
        InputController.instance.DisableInputForDelay(TogglePause);
        if (isPanelOpen)
            DeactivateSettingsPanel();
        else
            ActivateSettingsPanel();
    }

    public void ActivateSettingsPanel()
    {
        CancelCalls(nameof(DisableSettingsContent));
        txtLevelNumber?.setTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel));
        PlayState.SetPaused(this, true);
        GamePlayUI.instance.HidePowerPanel();
        isPanelOpen = true;
        BlackBG?.Active = true;
        SettingContent?.Active = true;
        Object.RestartTween("SET-0", below: true);
        InputController.instance.DisableInputForDelay(OpeningPause);
    }

    public void DeactivateSettingsPanel()
    {
        if (!isPanelOpen)
            return;
        PlayState.SetPaused(this, false);
        GamePlayUI.instance.ShowPowerPanel();
        isPanelOpen = false;
        Object.RestartTween("SET-1", below: true);
        Later(ClosingSeconds, DisableSettingsContent);
    }

    /// <summary>Handles the drawer's close button.</summary>
    [Bound]
    public void OnSettingsButtonPressed() => Answer(DeactivateSettingsPanel);

    [Bound]
    public void OnExitButtonPressed() => Answer(static () => GamePlayUI.instance.OnQuitButtonPressed());

    protected override void OnDisable()
    {
        isPanelOpen = false;
        PlayState.SetPaused(this, false);
        DisableSettingsContent();
    }

    private void Answer(Action action) => GameUIController.instance.AnswerTap(this, action, ActionDelay);

    private void DisableSettingsContent()
    {
        BlackBG?.Active = false;
        SettingContent?.Active = false;
        MatchIndicator.instance?.StartHint();
    }
}
