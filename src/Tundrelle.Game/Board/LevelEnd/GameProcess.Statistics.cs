using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Board;

/// <summary>The usage counters that a level's end updates, and the user properties made from them.</summary>
public sealed partial class GameProcess
{
    private const int FirstLevelWithPowers = 10;
    private const int SeveralRescues = 2;
    private const string RescueOffers = StoredKeys.RescueShowCount;
    private const string WinsWithoutVideo = StoredKeys.LevelCompletedWithoutRewardedVideo;

    private static readonly (UserProperty Share, string Counter)[] s_rescueShares =
    [
        (UserProperty.ACC_RescueTotalUsedP, StoredKeys.RescueTotalUsed),
        (UserProperty.ACC_RescueVideoP, StoredKeys.RescueVideoUsed),
        (UserProperty.ACC_RescueCoinP, StoredKeys.RescueCoinUsed),
        (UserProperty.ACC_RescueSpinP, StoredKeys.RescueSpinUsed),
        (UserProperty.ACC_RescueFreeSpinP, StoredKeys.RescueFreeSpinUsed),
    ];

    /// <summary>The player had unlocked powers when the level began; winning level 9 unlocks the first.</summary>
    public bool haveUnlockPowerInGame { get; } = UserProfile.lastUnlokedLevel >= FirstLevelWithPowers;

    /// <summary>A power combo was on offer in this play.</summary>
    public bool haveComboOnStart { get; set; }

    public bool ComboPowerUsed { get; set; }

    /// <summary>A rewarded video other than the rescue's or the combo's was watched in this play.</summary>
    public bool OtherVideoWatched { get; set; }

    /// <summary>Counts a rescue under the way it was paid for, and reports the shares of all offers.</summary>
    /// <param name="way">The share of that way, such as <see cref="UserProperty.ACC_RescueCoinP"/>.</param>
    public static void CountRescue(UserProperty way)
    {
        foreach (var (share, counter) in s_rescueShares.Where(entry => entry.Share == way || entry.Share == UserProperty.ACC_RescueTotalUsedP))
        {
            World.Current.Preferences.AddInt(counter);
            UserProfile.ReportShare(share, counter, RescueOffers);
        }
        string used = s_rescueShares.First(entry => entry.Share == way).Counter;
        UserProfile.CallTestToast(used, ("RescueTotalUsedPercent", StoredKeys.RescueTotalUsed, RescueOffers), (used.Replace("Used", "Percent"), used, RescueOffers));
    }

    /// <param name="isFirst">The level had not been won before.</param>
    private void CountWin(bool isFirst)
    {
        if (haveUnlockPowerInGame)
            CountUse(UserProperty.ACC_PowerPerLevelP, "PowerPerLevelPercent", StoredKeys.TotalPowersUsed, StoredKeys.TotalCompletedLevelsForPowers);
        if (haveComboOnStart)
            CountUse(UserProperty.ACC_ComboPerLevelP, "CombosPerLevelPercent", StoredKeys.TotalCombosUsed, StoredKeys.TotalCompletedLevelsForCombo);
        World.Preferences.SetInt(StoredKeys.LevelFailedWithComboPower, 0);
        if (isRescueUsedCount >= SeveralRescues)
            World.Preferences.AddInt("TotalMultiRescueCount");
        if (!isFirst)
            return;
        World.Preferences.SetInt($"loggedEndSP{_levelNo}", 1);
        CountWinWithoutVideo();
        if (IsRegularLevel)
            FirebaseController.analytics.SetUserProperty(UserProperty.Levelcomplete, _levelNo);
        if (UserProfile.instance?.GetTotalInAppCount() > 0)
        {
            World.Preferences.SetInt(StoredKeys.LevelShopCount, 0);
            World.Preferences.SetInt(StoredKeys.LevelPurchaseCount, 0);
        }

        static void CountUse(UserProperty share, string label, string uses, string wins)
        {
            UserProfile.CountAndReportShare(share, uses, wins);
            UserProfile.CallTestToast(wins, (label, uses, wins));
        }
    }

    private void CountWinWithoutVideo()
    {
        var remote = FirebaseController.remoteConfig;
        if (RemoteConfig.Numbers(remote.movesreduce_lvlno_start_end) is not [int first, int last] || _levelNo < first || _levelNo > last)
            return;
        if (ComboPowerUsed || OtherVideoWatched && remote.movesreduce_gameplay_othervideo_consider == 1)
            World.Preferences.SetInt(WinsWithoutVideo, 0);
        else
            World.Preferences.AddInt(WinsWithoutVideo);
    }

    /// <summary>A level not yet won remembers an attempt that failed after several rescues. Those of a special episode do not.</summary>
    private void RecordRescuesOfLoss()
    {
        if (isRescueUsedCount < SeveralRescues || NowPlaying.IsThemeEpisode || StoredRecord is not { LevelScore: 0 } record)
            return;
        Store(record with
        {
            MultipalRescue = record.MultipalRescue + (IsRegularLevel ? 1 : 0),
            MaxRescueCount = Math.Max(record.MaxRescueCount, isRescueUsedCount),
        });
    }

    private void CountRescueOffer()
    {
        World.Preferences.AddInt(RescueOffers);
        foreach (var (share, counter) in s_rescueShares)
            UserProfile.ReportShare(share, counter, RescueOffers);
        UserProfile.CallTestToast(RescueOffers, [.. s_rescueShares.Select(static entry => ($"{entry.Counter}Percent", entry.Counter, RescueOffers))]);
    }
}
