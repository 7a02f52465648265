using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tutorials.Story;

/// <summary>
/// A story screen. It counts as seen once it opens, pauses a running level and closes only by its button. The lesson that
/// follows is started by its runner, which waits for the screen to go.
/// </summary>
public sealed partial class StorySteps : Popup, INavigationController, IPausesLevel
{
    private const float OpeningPause = 1;
    private const float ButtonDelay = 1;
    private const float CloseDelay = 0.3f;

    /// <summary>The step of the story, 1 to 7.</summary>
    public int storystepnumber { get; set; }

    public SceneObject? popupParticle { get => field.Live(); set; }

    public bool PressedCloseButton { get; private set; }

    /// <summary>The preference that is 1 once the step was seen.</summary>
    public static string KeyOf(int step) => $"StoryStep{step}Completed";

    public bool OnBackButton() => PressedCloseButton;

    /// <summary>The picture has faded in: a character speaks, and the button follows.</summary>
    [Bound]
    public void OnFirstStepComplete()
    {
        Object.FindBelow("Text-Panel")?.RestartTween("StartAnimation");
        Later(ButtonDelay, EnableOkButton);
    }

    [Bound]
    public void InitPopupParticle()
    {
        popupParticle?.Active = true;
        Object.PlaySound("popupparticle");
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(ClosePopup, CloseDelay);

    protected override void OnEnable()
    {
        InputController.instance.HoldBackKey(this, true);
        World.Preferences.SetInt(KeyOf(storystepnumber), 1);
        Start(Act());
        if (GamePlay.instance is { IsRunning: true })
            InputController.instance.DisableInputForDelay(OpeningPause);
    }

    protected override void OnDisable() => InputController.instance.HoldBackKey(this, false);

    private void EnableOkButton()
    {
        var button = Object.FindBelow("btn-replay");
        button?.Active = true;
        button?.RestartTween("0");
    }

    private void ClosePopup()
    {
        PressedCloseButton = true;
        Close();
    }
}
