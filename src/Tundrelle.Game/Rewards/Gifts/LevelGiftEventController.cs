using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>The level gift event: three boxes a short way ahead on the map, each earned by winning its level before the time is over.</summary>
public sealed partial class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    private const string LevelsKey = "GiftEventLevels";
    private const string RewardsKey = "GiftEventRewards";
    private const string EndKey = "GiftEventCompleteTime";
    private const string DeviceEndKey = "GiftEventCompleteUnbiased";
    private const string IdKey = "GiftEventId";
    private const string ClaimedKey = StoredKeys.CompletedGifts;
    private const int Boxes = 3;

    public event Action? OnLevelGiftEventStarted;

    public event Action? OnLevelGiftTimerStopped;

    /// <summary>The time is over and boxes are left; raised after <see cref="OnLevelGiftTimerStopped"/>.</summary>
    public event Action? OnLevelGiftEventCompleted;

    /// <summary>The box of this level was claimed.</summary>
    public event Action<int>? OnLevelGiftCollected;

    /// <summary>The boxes that are not claimed yet, in their order.</summary>
    public List<LevelGiftEventRewards> lstLevelGiftDetails { get; } = [];

    /// <summary>The end in server time. Set it before <see cref="AssignLevelGiftEvent"/>.</summary>
    public string GiftEventCompletionTime { get; set; } = "";

    /// <summary>Items such as "Rainbow_1", joined by "," within a box and by ";" between boxes. Set it before <see cref="AssignLevelGiftEvent"/>.</summary>
    public string GiftEventRewards { get; set; } = "";

    /// <summary>The levels of the three boxes, such as "0,31,39"; 0 is a box that was claimed or given up. Empty while there is no event.</summary>
    public string GiftEventLevels
    {
        get => Preferences.GetString(LevelsKey);
        private set => Preferences.SetString(LevelsKey, value);
    }

    /// <summary>The event's row in the cloud; 0 for the event that the device starts by itself.</summary>
    public int GiftEventId => Preferences.GetInt(IdKey);

    /// <summary>Wins are tested against the boxes.</summary>
    public bool doCheckGiftEvent { get; private set; }

    /// <summary>The level of the box that was won last.</summary>
    public int rewardForLevel { get; private set; }

    /// <summary>The start popup is due. Each of the three popups clears its own flag.</summary>
    public bool doShowStartScreen { get; internal set; }

    public bool doShowRewardScreen { get; internal set; }

    public bool doShowCloseScreen { get; internal set; }

    /// <summary><see cref="GiftEventLevels"/> as numbers.</summary>
    public int[] Slots => [.. GiftEventLevels.Split(',').Select(static slot => ExtentionMenthods.TryParseInt(slot, 0))];

    private Preferences Preferences => World.Preferences;

    private static LevelGiftEventTimerController Timer => LevelGiftEventTimerController.instance;

    /// <summary>A box pays powers, boosters and infinite lives; no coins, for example, and no single lives.</summary>
    public static bool Pays(GameRewardType kind)
        => kind is GameRewardType.InfiniteLife or (<= GameRewardType.BombStripe and not (GameRewardType.Swap or GameRewardType.RocketPower));

    public bool CheckIfGiftLevel(int levelNo) => GetCompletedLevelRewardDetails(levelNo) is not null;

    [Dormant("GetCompletedLevelRewardDetails gives the whole box")]
    public GiftboxType GetNextGiftBoxType(int levelNo) => GetCompletedLevelRewardDetails(levelNo)?.GiftType ?? GiftboxType.None;

    /// <summary>The unclaimed box of a level; without a level, the box that was won last.</summary>
    public LevelGiftEventRewards? GetCompletedLevelRewardDetails(int? levelNo = null)
        => lstLevelGiftDetails.Find(box => box.Level == (levelNo ?? rewardForLevel));

    /// <summary>Makes the winner popup due if a box belongs to this won level.</summary>
    public void CheckIfGiftLevelCompleted(int levelNo)
    {
        if (doCheckGiftEvent && CheckIfGiftLevel(levelNo))
            (doShowRewardScreen, rewardForLevel) = (true, levelNo);
    }

    /// <summary>Grants the box that was won last and strikes it off, in one step. A second call does nothing.</summary>
    public void ClaimLevelGift()
    {
        if (GetCompletedLevelRewardDetails() is not { } box)
            return;
        foreach (var reward in box.Rewards)
            Grant(reward);
        Preferences.AddInt(ClaimedKey);
        lstLevelGiftDetails.Remove(box);
        if (lstLevelGiftDetails.Count == 0)
        {
            CallOnGiftTimerComplete();
        }
        else
        {
            GiftEventLevels = string.Join(',', Slots.Select(level => level == box.Level ? 0 : level));
            doShowCloseScreen |= Timer.RemainingTime <= 0;
        }
        OnLevelGiftCollected?.Invoke(box.Level);
    }

    /// <summary>Ends the event. Its end stays stored, so that no other begins before it.</summary>
    public void CallOnGiftTimerComplete()
    {
        GiftEventLevels = GiftEventRewards = GiftEventCompletionTime = "";
        Preferences.SetString(RewardsKey, "");
        lstLevelGiftDetails.Clear();
        doCheckGiftEvent = doShowRewardScreen = doShowCloseScreen = doShowStartScreen = false;
        if (Preferences.GetInt(ClaimedKey) > 0)
            DataBaseManager.instance.UpdateGiftEventCompleteUser(GiftEventId);
    }

    /// <summary>
    /// Ends the event: its boxes lie ahead of the former player, and would count as passed in an account that is further on. Whoever was paid a
    /// box waits for the event's end even after coming back; everybody else may begin one at once.
    /// </summary>
    internal void OnUserChanged(bool isAnotherUser)
    {
        bool isUnpaid = GiftEventLevels.Length > 0 && !Slots.Contains(0);
        CallOnGiftTimerComplete();
        if (isUnpaid)
            Preferences.Delete(EndKey);
        PersonalValues.Exchange(Preferences, isAnotherUser ? DataBaseManager.instance.FormerPlayerId : null, UserProfile.uniqueId, EndKey, FirstEventKey);
    }

    internal void OnTimerStopped()
    {
        doShowCloseScreen = lstLevelGiftDetails.Count > 0;
        OnLevelGiftTimerStopped?.Invoke();
        if (lstLevelGiftDetails.Count > 0)
            OnLevelGiftEventCompleted?.Invoke();
    }

    protected override void OnEnable() => (GiftEventCompletionTime, GiftEventRewards) = (Preferences.GetString(EndKey), Preferences.GetString(RewardsKey));

    /// <summary>Other kinds only count in the level's statistics.</summary>
    private static void Grant(RewardDetails reward)
    {
        if (Pays(reward.Id))
            UserProfile.instance?.Grant([reward]);
        else
            UserProfile.instance?.UpdateFreePowersInLevel(reward.Value, ignoreCondition: true);
    }
}
