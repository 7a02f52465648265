using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Panels;

/// <summary>The map's round settings button and the drawer that slides out of it.</summary>
public sealed class SettingsPanel : Component
{
    private const float TogglePause = 0.6f;
    private const float ClosingSeconds = 0.35f;
    private const float ActionDelay = 0.5f;
    private const float ExitDelay = 0.7f;

    /// <summary>Active only while the drawer is open or closing.</summary>
    public SceneObject SettingContent { get; set; } = null!;

    public bool isPanelOpen { get; private set; }

    /// <param name="ignoreTouch">Works even while the input gate is closed; for the back key.</param>
    [Bound]
    public void OnSettingsMainButtonPressed(bool ignoreTouch)
    {
        if (!ignoreTouch && !InputController.canInput)
            return;
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        ToggleSettingsPanel();
    }

    public void ToggleSettingsPanel()
    {
        InputController.instance.DisableInputForDelay(TogglePause);
        SetOpen(!isPanelOpen);
    }

    public void Close()
    {
        if (isPanelOpen)
            SetOpen(false);
    }

    [Bound]
    public void OnSettingsButtonPressed() => GameUIController.instance.AnswerTap(this, OnSettings, ActionDelay);

    [Bound]
    public void OnHelpButtonPressed() => GameUIController.instance.AnswerTap(this, OnHelp, ActionDelay);

    [Bound]
    public void OnExitButtonPressed() => GameUIController.instance.AnswerTap(this, ExitEpisode, ExitDelay);

    protected override void OnDisable()
    {
        CancelCalls();
        isPanelOpen = false;
        DisableSettingsContent();
    }

    private static void OnHelp() => StackManager.instance.SpawnUIScreen("Help");

    private static void OnSettings() => StackManager.instance.SpawnUIScreen("SettingsScreen")?.Name = "Settings";

    private void ExitEpisode()
    {
        SetOpen(false);
        if (EpisodeScreenManager.instance?.IsOnTop == true)
            StackManager.instance.OnBackButtonPressed(false);
    }

    private void SetOpen(bool isOpen)
    {
        isPanelOpen = isOpen;
        CancelCalls(nameof(DisableSettingsContent));
        if (isOpen)
            SettingContent.Active = true;
        else
            Later(ClosingSeconds, DisableSettingsContent);
        Object.RestartTween(isOpen ? "SET-0" : "SET-1", below: true);
    }

    private void DisableSettingsContent() => SettingContent.Active = false;
}
