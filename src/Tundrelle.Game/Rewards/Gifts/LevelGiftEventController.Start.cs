using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Rewards.Gifts;

// How an event begins, and how it is restored at the next start of the game.
public sealed partial class LevelGiftEventController
{
    private const int FirstEventLevel = 10;
    private const string FirstEventKey = "GiftEventOffline";
    private const string FirstEventRewards
        = "Rainbow_1,InfiniteLife_2;Rainbow_1,BombPlus_1,InfiniteLife_4;Rainbow_1,Rocket_1,PlusOne_1,hammer_1,InfiniteLife_8";

    private static readonly TimeSpan s_shortestRun = TimeSpan.FromHours(2);
    private static readonly TimeSpan s_longestRun = TimeSpan.FromHours(Constants.TournamentRuntimeInHours);

    /// <summary>Whether the map has a level for the marker of a box.</summary>
    public static bool IsLastGiftLevelInEpisode(int lastGiftLevel) => lastGiftLevel + 1 <= UserProfile.TotalLevels;

    /// <summary>Starts an event unless one is running. A cap such as "7_10" puts its box 7 to 9 levels ahead.</summary>
    /// <param name="eventId">The event's row in the cloud, or 0.</param>
    /// <param name="duration">Hours until the end.</param>
    /// <param name="doAllowGift">Starts it even below the minimum level.</param>
    public void AssignLevelGiftEvent(
        string Level_CapLimit_1, string Level_CapLimit_2, string Level_CapLimit_3, int eventId, double duration, bool doAllowGift)
    {
        if (GiftEventLevels.Length > 0 || !doAllowGift && UserProfile.lastUnlokedLevel <= FirebaseController.remoteConfig.gift_tournament_min_level)
            return;
        int[] levels = [DrawLevel(Level_CapLimit_1, 2, 4), DrawLevel(Level_CapLimit_2, 7, 10), DrawLevel(Level_CapLimit_3, 15, 18)];
        if (!IsLastGiftLevelInEpisode(levels[^1]) || ReadBoxes(levels) is not { Count: Boxes } boxes)
            return;
        var remaining = (ServerTime.Read(GiftEventCompletionTime) ?? DateTime.MinValue) - IpAddressManager.instance.GetCurrentServerTime();
        if (remaining <= TimeSpan.Zero || remaining < s_shortestRun && !IpAddressManager.instance.blockLoggingData)
        {
            EndUnlessWinnerIsDue();
            return;
        }

        lstLevelGiftDetails.Clear();
        lstLevelGiftDetails.AddRange(boxes);
        Store(levels, eventId, duration);
        Run(remaining);
        if (eventId > 0)
        {
            DataBaseManager.instance.UpdateUserTournamentCount("Gift_Tournament");
            DataBaseManager.instance.UpdateGiftEventUserCount(eventId);
        }
        doShowStartScreen = true;
        OnLevelGiftEventStarted?.Invoke();
    }

    /// <summary>Restores the stored event. Of several boxes that were passed but never claimed, only the latest is kept.</summary>
    public void InitLevelGiftEvent()
    {
        if (GiftEventLevels.Length == 0 || UserProfile.instance is not { } profile)
            return;
        int[] slots = Slots;
        var boxes = ReadBoxes(slots).FindAll(static box => box.Level > 0);
        if (boxes.FindLast(static box => box.Level < UserProfile.lastUnlokedLevel) is { } won)
        {
            (doShowRewardScreen, rewardForLevel) = (true, won.Level);
            boxes.RemoveRange(0, boxes.IndexOf(won));
            if (slots is [_, > 0 and var silver, ..] && silver <= won.Level)
                slots[0] = 0;
        }
        lstLevelGiftDetails.Clear();
        lstLevelGiftDetails.AddRange(boxes);
        if (boxes.Count == 0)
        {
            EndUnlessWinnerIsDue();
            return;
        }

        GiftEventLevels = string.Join(',', slots);
        var remaining = profile.RestoreEventTime(GiftEventCompletionTime, DeviceEndKey);
        if (remaining > TimeSpan.Zero)
            Run(remaining);
        else if (!doShowRewardScreen)
            doShowCloseScreen = true;
    }

    /// <summary>The first win of level 10 starts one event without the cloud.</summary>
    public void OnFirstWin(int levelNo)
    {
        if (levelNo != FirstEventLevel || Preferences.GetInt(FirstEventKey) != 0)
            return;
        Preferences.SetInt(FirstEventKey, 1);
        if (GiftEventLevels.Length == 0)
            StartFirstEvent();
    }

    /// <summary>
    /// Looks for an event of the calendar, once the last one has ended and its claims are reported. A stored event is restored
    /// instead: the sync may have brought the player past one of its boxes.
    /// </summary>
    public void CheckForGiftEvent()
    {
        if (UserProfile.lastUnlokedLevel <= FirebaseController.remoteConfig.gift_tournament_min_level)
            return;
        if (GiftEventLevels.Length > 0)
        {
            InitLevelGiftEvent();
        }
        else if (Preferences.GetInt(ClaimedKey) > 0)
        {
            DataBaseManager.instance.UpdateGiftEventCompleteUser(GiftEventId, status =>
            {
                if (status == RequestStatus.Success)
                    CheckForGiftEvent();
            });
        }
        else if (!IsLastEventOn())
        {
            DataBaseManager.instance.GetGiftEventDetails(answer =>
            {
                // An operator's run may be longer than the longest usual one, and still on when the player has completed it.
                if (answer is not { IsDone: true, Value: { } run } || GiftEventLevels.Length > 0 || run.EndDate == Preferences.GetString(EndKey))
                    return;
                (GiftEventRewards, GiftEventCompletionTime) = (run.Rewards, run.EndDate);
                double hours = (run.End - IpAddressManager.instance.GetCurrentServerTime()).TotalHours;
                AssignLevelGiftEvent(run.Level_CapLimit_1, run.Level_CapLimit_2, run.Level_CapLimit_3, run.Id, hours, doAllowGift: false);
            });
        }
    }

    /// <summary>Whether an event that the player completed is still on. An end beyond the longest run was set while the clock was ahead.</summary>
    private bool IsLastEventOn()
        => ServerTime.Read(Preferences.GetString(EndKey)) - IpAddressManager.instance.GetCurrentServerTime() is { Ticks: > 0 } left && left <= s_longestRun;

    internal void StartFirstEvent()
    {
        GiftEventRewards = FirstEventRewards;
        GiftEventCompletionTime = ServerTime.Write(IpAddressManager.instance.GetCurrentServerTime() + s_longestRun);
        AssignLevelGiftEvent("1_2", "7_10", "15_18", eventId: 0, s_longestRun.TotalHours, doAllowGift: true);
    }

    private void Store(int[] levels, int eventId, double hours)
    {
        GiftEventLevels = string.Join(',', levels);
        Preferences.SetInt(IdKey, eventId);
        Preferences.SetString(EndKey, GiftEventCompletionTime);
        Preferences.SetString(RewardsKey, GiftEventRewards);
        Preferences.SetString(DeviceEndKey, StoredTime.Write(World.UtcNow.AddHours(hours)));
    }

    /// <summary>The calendar's events begin in a callback, possibly during a level.</summary>
    private int DrawLevel(string cap, int usualLeast, int usualLimit)
    {
        string[] parts = cap.Split('_');
        return UserProfile.lastUnlokedLevel + World.Inbox.Chance.Range(
            ExtentionMenthods.TryParseInt(parts[0], usualLeast), ExtentionMenthods.TryParseInt(parts.ElementAtOrDefault(1), usualLimit));
    }

    /// <summary>Fewer than three boxes when a text is malformed.</summary>
    private List<LevelGiftEventRewards> ReadBoxes(int[] levels) =>
    [
        .. levels.Zip(GiftEventRewards.Split(';')).Take(Boxes).Select(static (box, index)
            => new LevelGiftEventRewards(box.First, (GiftboxType)index, UserProfile.GetRewardsFromString(box.Second.Split(',')))),
    ];

    private void Run(TimeSpan remaining)
    {
        doCheckGiftEvent = true;
        Timer.StartTimer(remaining);
    }

    private void EndUnlessWinnerIsDue()
    {
        if (!doShowRewardScreen)
            CallOnGiftTimerComplete();
    }
}
