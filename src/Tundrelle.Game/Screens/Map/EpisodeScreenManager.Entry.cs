using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Intro;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Map;

public sealed partial class EpisodeScreenManager
{
    private const float EntryCoverSeconds = 2;
    private const float LayoutDelay = 0.5f;

    /// <summary>The name of the entry sequence and of every routine that it waits for, so that one call stops them all.</summary>
    private const string Entry = nameof(EnterMap);

    /// <summary>2 once the frame has walked for the first time. Until then the intro, not the map, shows the stars of level 1.</summary>
    private const string IntroAnimation = "IntroAnimation";

    /// <summary>The entry sequence is running; the popup queue only collects.</summary>
    public bool isNormalFlowRunning { get; private set; }

    private EpisodeStarAnim Buttons => Get<EpisodeStarAnim>()!;

    private EpisodeScreenFrameMove Frame => Get<EpisodeScreenFrameMove>()!;

    /// <summary>Runs the entry sequence again, in place of one that is running.</summary>
    public void RestartEntry() => Enter(fadesIn: true);

    /// <summary>Asks the features for their popups, and adds the booster screen that a result asked for.</summary>
    private static void QueueDuePopups()
    {
        foreach (var source in MapEvents.Current.PopupSources)
            source();
        if (EpisodeData._callBoostScreen)
            QueueBoostScreen();
        Resetdata();
    }

    private void Enter(bool fadesIn)
    {
        Stop(Entry);
        Start(Entry, EnterMap(fadesIn));
    }

    private IEnumerator<Wait> EnterMap(bool fadesIn)
    {
        isNormalFlowRunning = true;
        InputController.instance.DisableInput();
        try
        {
            var introStars = IntroAnimationRunning ? stateStarAnim.instance : null;
            if (introStars is null && !RollsBack)
                GameUIController.instance.ShowLoadingScreen(EntryCoverSeconds, fadesIn);
            yield return Wait.Seconds(LayoutDelay);
            SwapEpisodes();
            yield return Start(Entry, SpecialMap is { } special ? EnterSpecialMap(special) : EnterRegularMap(introStars));
            QueueDuePopups();
        }
        finally
        {
            EndIntro();
            isNormalFlowRunning = false;
            InputController.instance.EnableInput();
        }
        InputController.instance.DisableInputForDelay(PopupPause);
        RunNextPopup();
    }

    private IEnumerator<Wait> EnterRegularMap(stateStarAnim? introStars)
    {
        World.Preferences.SetInt(StoredKeys.StoryStep1Completed, 1);
        int unlocked = EpisodeData._unlockLevel && LastLevel > 1 ? LastLevel : 0;
        // A land that was reached without its popup gives its look to the scenery too.
        if (unlocked == 0)
            World.Preferences.SetInt(StoredKeys.UnlockedEpisode, (LastLevel - 1) / UserProfile.EpisodeTotalLevels + 1);
        bool showsStars = introStars is null && (unlocked > 2 || (unlocked > 0 && World.Preferences.GetInt(IntroAnimation) > 1));
        SetEpisodeEnvironment(unlocked);
        var won = showsStars ? Buttons.ButtonOf(unlocked - 1) : null;
        won?.ShowStars(0);
        MapEvents.Current.OnShown();
        // With nothing to celebrate, the first popup comes while the loading screen still fades.
        bool celebrates = introStars is not null || unlocked > 0;
        yield return Wait.Until(() => celebrates ? !InputController.isLoading : GameUIController.instance.loadingScreen is not { IsWhole: true });
        if (introStars is not null)
            yield return Start(Entry, StarAnimationForIntroScreen(introStars));
        if (unlocked > 0)
            yield return Start(Entry, LevelUnlockAnimation(unlocked, won));
    }

    /// <summary>Fills the page and puts view and frame at the player's level, or at the one before a level that is about to unlock.</summary>
    /// <param name="unlocked">That level; 0 for none.</param>
    private void SetEpisodeEnvironment(int unlocked)
    {
        int level = unlocked > 0 ? unlocked - 1 : LastLevel;
        if (LastLevel > 1)
            Constants.introLevelNo = Constants.NoIntroLevel;
        Buttons.PendingLevel = unlocked;
        scroll.ShowLevel(level);
        scroll.SyncMapProgress(refreshEpisode: false);
        scroll.WalkedLevel = level;
        Frame.SetPositionForFrame(level);
    }

    /// <param name="level">The level that unlocks.</param>
    /// <param name="won">The button whose stars appear first, if any.</param>
    private IEnumerator<Wait> LevelUnlockAnimation(int level, LevelButton? won)
    {
        World.Preferences.SetInt(IntroAnimation, 2);
        var stars = won is null ? null : Start(Entry, Buttons.StartStarAnimation(won));
        int completed = (level - 1) / UserProfile.EpisodeTotalLevels;
        if (EpisodeData._unlockEpisode && EpisodeUnlock.LastPresented(World) <= completed)
        {
            if (stars is not null)
                yield return stars;
            yield return Start(Entry, EpisodeUnlockAnimation(completed));
        }
        else if (won is not null)
        {
            yield return Wait.Seconds(MapEvents.Current.WalkDelays.Sum(static delay => delay()));
        }
        yield return Frame.MoveToPath(level);
    }

    /// <summary>Runs the steps that celebrate a completed episode. They open windows that the player answers, so the input gate is open for each.</summary>
    private IEnumerator<Wait> EpisodeUnlockAnimation(int completedEpisode)
    {
        foreach (var step in MapEvents.Current.EpisodeEndSteps)
        {
            InputController.instance.EnableInput();
            yield return Start(Entry, step(completedEpisode));
            yield return Wait.Until(() => IsOnTop);
        }
        InputController.instance.DisableInput();
    }

    /// <summary>A downloaded episode waits until the map is idle, so that it cuts no walk or celebration short.</summary>
    public void OnEpisodeAdded()
    {
        if (IsRunning)
            RefreshLater();
    }

    private void RefreshLater()
    {
        Stop(nameof(RefreshWhenIdle));
        Start(nameof(RefreshWhenIdle), RefreshWhenIdle());
    }

    private IEnumerator<Wait> RefreshWhenIdle()
    {
        yield return Wait.Until(() => IsOnTop && !IsQueueHeld && lst_popups.Count == 0);
        OnProgressChanged();
    }

    /// <summary>The cloud has changed the progress. A hidden map, or one behind a special map, reads it at its next showing.</summary>
    public void OnProgressChanged()
    {
        if (!IsRunning || SpecialMap is not null)
            return;
        EpisodeData._unlockLevel = EpisodeData._unlockEpisode = false;
        Stop(Entry);
        scroll.setEpisodeforLevel(LastLevel, isRuntime: true, isFromStaticImage: false);
        SetEpisodeEnvironment(0);
        if (IsOnTop)
            RestartEntry();
        else
            RefreshLater();
    }
}
