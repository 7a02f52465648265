using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Map;

public sealed partial class EpisodeScreenManager
{
    private const float EntryCoverSeconds = 2;
    private const float LayoutDelay = 0.5f;

    /// <summary>The entry sequence is running; the popup queue only collects.</summary>
    public bool isNormalFlowRunning { get; private set; }

    /// <summary>Runs the entry sequence again, in place of one that is running.</summary>
    public void RestartEntry() => Enter(fadesIn: true);

    private void Enter(bool fadesIn)
    {
        Stop(nameof(StateManager));
        Start(nameof(StateManager), StateManager(fadesIn));
    }

    private IEnumerator<Wait> StateManager(bool fadesIn)
    {
        isNormalFlowRunning = true;
        InputController.instance.DisableInput();
        try
        {
            GameUIController.instance.ShowLoadingScreen(EntryCoverSeconds, fadesIn);
            yield return Wait.Seconds(LayoutDelay);
            MapEvents.Current.RaiseShown();
            yield return Wait.Until(static () => !InputController.isLoading);
            CheckAllPopupsCondition();
        }
        finally
        {
            isNormalFlowRunning = false;
            InputController.instance.EnableInput();
        }
        MapEvents.Current.RaiseEntered();
        RunNextPopup();
    }

    /// <summary>Asks the features for their popups, and adds the booster screen that a result asked for.</summary>
    private static void CheckAllPopupsCondition()
    {
        foreach (var source in MapEvents.Current.PopupSources)
            source();
        if (EpisodeData._callBoostScreen)
            QueueBoostScreen();
        Resetdata();
    }
}
