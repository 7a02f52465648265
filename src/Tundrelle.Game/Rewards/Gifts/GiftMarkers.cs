using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>Puts the unclaimed boxes on the map, and queues the event's popups while the map is shown. Lives on the map's scroll.</summary>
internal sealed class GiftMarkers : Component
{
    private const float FallDelay = 0.35f;

    /// <summary>Seconds from one box's fall to the next.</summary>
    private const float DropSeconds = 1.3f;

    private readonly List<SceneObject> _levelGiftBoxes = [];

    /// <summary>Null while the map is not shown.</summary>
    public static GiftMarkers? instance => Only<GiftMarkers>.Instance is { IsRunning: true } markers ? markers : null;

    /// <summary>The boxes stay off the map until they have fallen.</summary>
    private static bool IsDropDue => EpisodeScreenManager.lst_popups.Any(static entry => entry.name == nameof(SetLevelGiftboxes));

    private static LevelGiftEventController Gifts => LevelGiftEventController.instance;

    private static bool IsEventOn => LevelGiftEventTimerController.instance.RemainingTime > 0;

    private EpisodeScrollManager Scroll => Get<EpisodeScrollManager>()!;

    private IEnumerable<LevelGiftEventRewards> BoxesAhead => NowPlaying.IsThemeEpisode
        ? []
        : Gifts.lstLevelGiftDetails.FindAll(box => box.ShownLevel > UserProfile.lastUnlokedLevel && Scroll.ButtonOf(box.ShownLevel) is not null);

    public static void OnMapShown() => EpisodeScrollManager.Instance?.Object.GetOrAdd<GiftMarkers>().SetLevelGiftboxes();

    /// <summary>Queues the popups that are due.</summary>
    public static void QueuePopups()
    {
        EpisodeScreenManager.QueueIfDue(LevelGiftEventWinner.WindowName, PopupPriority.RuntimeCondition, static () => Gifts.doShowRewardScreen);
        EpisodeScreenManager.QueueIfDue(LevelGiftEventStart.WindowName, PopupPriority.Gift, static () => Gifts.doShowStartScreen);
        EpisodeScreenManager.QueueIfDue(LevelGiftEventClose.WindowName, PopupPriority.Gift, static () => Gifts.doShowCloseScreen);
    }

    /// <summary>Lets the boxes fall as soon as the open popup has closed, unless the time is over by then.</summary>
    public void QueueDrop()
        => EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(SetLevelGiftboxes), PopupPriority.RuntimeCondition, Drop).OnlyIf(static () => IsEventOn));

    protected override void OnCreate() => Only<GiftMarkers>.Enter(this);

    protected override void OnEnable()
    {
        Scroll.PageChanged += SetLevelGiftboxes;
        Gifts.OnLevelGiftEventStarted += QueuePopups;
        Gifts.OnLevelGiftEventCompleted += QueuePopups;
        Gifts.OnLevelGiftCollected += OnCollected;
    }

    protected override void OnDisable()
    {
        Scroll.PageChanged -= SetLevelGiftboxes;
        Gifts.OnLevelGiftEventStarted -= QueuePopups;
        Gifts.OnLevelGiftEventCompleted -= QueuePopups;
        Gifts.OnLevelGiftCollected -= OnCollected;
    }

    /// <summary>A box that is claimed after the time was over leaves the closing popup due.</summary>
    private static void OnCollected(int level) => QueuePopups();

    private void SetLevelGiftboxes()
    {
        Clear();
        if (Gifts.doShowStartScreen || IsDropDue)
            return;
        foreach (var box in BoxesAhead)
            Place(box).SetIdleAnimation();
    }

    private IEnumerator<Wait> Drop()
    {
        Clear();
        try
        {
            foreach (var box in BoxesAhead.TakeWhile(static _ => IsEventOn))
            {
                InputController.instance.DisableInput();
                Scroll.MoveEpisodeToLevel1(box.ShownLevel);
                yield return Wait.Seconds(FallDelay);
                var marker = Place(box);
                GiftBox.Drop(marker.Object, Ease.InQuad, marker.OnFallDownComplete);
                yield return Wait.Seconds(DropSeconds);
            }
            Scroll.MoveEpisodeToLevel1(UserProfile.lastUnlokedLevel);
            yield return Wait.Seconds(GiftBox.FallSeconds);
        }
        finally
        {
            InputController.instance.EnableInput();
        }
    }

    private LevelGiftButton Place(LevelGiftEventRewards box)
    {
        var marker = World.Spawn($"{StackManager.Folder}LevelGiftBox_{box.GiftType}", Scroll.markers);
        marker.Name = $"LevelGiftBox_{box.GiftType}-{box.Level}";
        var place = Scroll.PlaceOf(box.ShownLevel) + GiftBox.OnLevelButton;
        marker.LocalPosition = new(place, 0);
        marker.MoveToBack();
        _levelGiftBoxes.Add(marker);
        var button = marker.Get<LevelGiftButton>()!;
        button.Level = box.Level;
        button.timerObject!.Rect!.AnchoredPosition += ClockPlace.At(Scroll, box.ShownLevel) - place;
        return button;
    }

    private void Clear()
    {
        foreach (var marker in _levelGiftBoxes)
            marker.Live()?.Destroy();
        _levelGiftBoxes.Clear();
    }
}
