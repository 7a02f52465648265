using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Start;

/// <summary>Waits for consent, switches the controllers on, puts the menu on the stack and declares the game loaded.</summary>
public sealed class MainMenuLoader : MenuLoader
{
    private const float StageSeconds = 0.1f;

    /// <summary>The logo's entrance fills this time.</summary>
    private const float LoadSeconds = 2;

    /// <summary>The player has just consented.</summary>
    public void EnableControllersFirstTime()
    {
        Start(EnableControllers());
        Later(LoadSeconds, static () => MainScene.isGameLoaded = true);
    }

    protected override void OnFirstFrame()
    {
        if (GameMode.withCreator)
            GDPRController.instance.IsConsentTaken = true;
        Get<MainScene>()!.EnablePlayButton();
        if (GDPRController.instance.IsConsentTaken)
            EnableControllersFirstTime();
    }

    private IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(StageSeconds);
        ControllersRoot?.Active = true;
        yield return Wait.Seconds(StageSeconds);
        StackManager.instance.PushScreen(Object);
    }
}
