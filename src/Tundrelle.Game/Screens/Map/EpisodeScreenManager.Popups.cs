using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map;

public sealed partial class EpisodeScreenManager
{
    /// <summary>Seconds from the closing of a window to the next popup, and of closed input after a popup opens.</summary>
    private const float PopupPause = 0.5f;

    private PopupQueue? _runningPopup;
    private double _nextPopupTime;

    /// <summary>The entries that wait, in the order in which they will run. They outlive the showings of the map.</summary>
    public static IReadOnlyList<PopupQueue> lst_popups => State.Popups;

    /// <summary>An entry is running: its call, or the routine that it returned.</summary>
    public bool IsPopupFlowRunning => _runningPopup is not null;

    private bool IsQueueHeld => isNormalFlowRunning || IsPopupFlowRunning || World.Time < _nextPopupTime
        || EpisodeScreen.instance?.shouldWaitTillAnimationCompletion == true;

    /// <summary>Queues an entry; it runs at once if the map is idle. One whose name is queued, running or open is dropped.</summary>
    public static void AddDetailsInPopupList(PopupQueue entry)
    {
        var queue = State.Popups;
        bool isOpen = StackManager.instance.GameWindowStack.Any(window => window.Name == entry.name);
        if (isOpen || instance?._runningPopup?.name == entry.name || queue.Exists(other => other.name == entry.name))
            return;
        queue.Insert(queue.FindLastIndex(other => other.priority <= entry.priority) + 1, entry);
        instance?.RunNextPopup();
    }

    /// <summary>Queues a window that is due.</summary>
    /// <param name="isDue">Asked now, and again when the entry's turn has come.</param>
    public static void QueueIfDue(string window, PopupPriority priority, Func<bool> isDue)
    {
        if (isDue())
            AddDetailsInPopupList(PopupQueue.Window(window, priority).OnlyIf(isDue));
    }

    /// <summary>Drops the entries that wait. Their features queue those that are still due at the next entry.</summary>
    public static void ClearPopups() => State.Popups.Clear();

    /// <summary>Queues the booster screen of the current level; without a life the life screen opens in its place.</summary>
    public static void QueueBoostScreen() => AddDetailsInPopupList(
        PopupQueue.Call(nameof(EpisodeScreen.OpenBoostScreen), PopupPriority.Boost, static () => EpisodeScreen.instance?.OpenBoostScreen()));

    /// <summary>Queues the booster screen of the last unlocked level.</summary>
    [Dormant("no outside tournament service is connected")]
    public static void CallBoostScreenFromGameOn()
    {
        UserProfile.CurrentLevel = LastLevel;
        QueueBoostScreen();
    }

    /// <summary>Watches the stack instead of its event, which is not raised for a window that removes itself.</summary>
    public void Tick()
    {
        if (IsOnTop)
            RunNextPopup();
        else
            _nextPopupTime = World.Time + PopupPause;
    }

    private void RunNextPopup()
    {
        if (State.Popups is not [var entry, ..] || !IsRunning || !IsOnTop || IsQueueHeld)
            return;
        State.Popups.RemoveAt(0);
        if (NowPlaying.IsRegular || IsShownOnSpecialMap(entry.priority))
            Start(RunPopup(entry));
    }

    private IEnumerator<Wait> RunPopup(PopupQueue entry)
    {
        _runningPopup = entry;
        try
        {
            InputController.instance.DisableInputForDelay(PopupPause);
            if (entry.run() is { } routine)
                yield return Start(routine);
        }
        finally
        {
            _runningPopup = null;
        }
    }
}
