using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

/// <summary>How a rewarded video ended.</summary>
public enum AdResponse
{
    Completed = 1,
    Failed = 2,
    None = 3,
}

/// <summary>The statistics of rewarded videos and of clicks on promoted games. Nothing retries a failure.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>The key of the one row that holds the advert counters of all players.</summary>
    public const string adtablehashkey = "ConditionalAds";

    private static readonly string[] s_adCounters =
        ["TotalAffectedUsers", "UsersAvailableForAds", "TotalAdCompleted", "TotalAdFailed", "TotalAdClicked", "TotalButtonClicked"];

    private static readonly string[] s_clickCounters =
        ["Banner1", "Banner2", "Banner3", "Banner4", "EpisodeClick", "LifeScreen", "LevelCompleteClick", "DownloadStatus"];

    /// <summary>Counts the device, once, among those that can be shown adverts.</summary>
    public void UpdateAdAvailbleUsers() => CountForAdsOnce("UsersAvailableForAds", "UserAvailableForAds");

    /// <summary>Counts the device, once, among those for which the operator has switched adverts on.</summary>
    public void UpdateAdsAffectedUsers() => CountForAdsOnce("TotalAffectedUsers", "AdsEnabledForUser");

    /// <summary>Counts a rewarded video for all players and, if it was completed, in the player's profile row.</summary>
    public void UpdateAdViewData(AdResponse type, float avgAdsPerSession)
    {
        if (type == AdResponse.None)
            return;
        CountForAds(["TotalButtonClicked", type == AdResponse.Completed ? "TotalAdCompleted" : "TotalAdFailed"]);
        if (type != AdResponse.Completed)
            return;
        var change = new Change { Add = new() { ["TotalAdsShown"] = 1 }, Set = new() { ["AvgAdsPerSession"] = (decimal)avgAdsPerSession } };
        Ask(call => call.Tables.Update(Schema.Profiles, call.ProfileKey, change, new Condition.Exists(Sync.ProfileRow.LastUnlockedLevel)));
    }

    /// <summary>Counts a click on a promoted game; the first click creates the player's row for that game.</summary>
    /// <param name="bannerId">1 to 4; any other counts no banner.</param>
    /// <param name="clickedFrom">"EpisodeBanner", "LevelComplete" or "LifeScreen"; any other counts no source.</param>
    [Dormant("no cross-platform advert is connected")]
    public void UpdateCrossPlatformAdsData(string gameTitle, int bannerId, string clickedFrom, int clickedDownload)
    {
        string? source = clickedFrom switch
        {
            "EpisodeBanner" => "EpisodeClick",
            "LevelComplete" => "LevelCompleteClick",
            "LifeScreen" => "LifeScreen",
            _ => null,
        };
        var change = new Change
        {
            Add = Raised(s_clickCounters, s_clickCounters.Where(counter => counter == source || counter == $"Banner{bannerId}")),
            Set = new()
            {
                ["ClickDownload"] = clickedDownload,
                ["IsPaying"] = _profile?.GetTotalInAppCount() > 0 ? 1 : 0,
                ["FacebookLogin"] = SocialAccount.MeId is "" or SocialAccount.NoId ? 0 : 1,
            },
        };
        Ask(call => call.Tables.Update(Schema.HouseAdverts, Schema.HouseAdverts.Key(call.PlayerId, gameTitle), change));
    }

    /// <summary>Notes that a game whose promotion was clicked is now installed, and then sets "Clicked" + its title to 2.</summary>
    public void UpdateCrossPlatformAdsStatus(string gameTitle)
    {
        var table = Schema.HouseAdverts;
        var change = new Change { Set = new() { ["DownloadStatus"] = 1 } };
        Ask(call => call.Tables.Update(table, table.Key(call.PlayerId, gameTitle), change, new Condition.Exists(table.Hash.Name)), answer =>
        {
            if (answer.IsDone)
                Preferences.SetInt(StoredKeys.Clicked + gameTitle, 2);
        });
    }

    /// <summary>Adding 0 to the other counters gives a new row all of its attributes.</summary>
    private static Row Raised(string[] all, IEnumerable<string> raised) => Row.Filled(all, 0).With(Row.Filled(raised, 1));

    private void CountForAdsOnce(string counter, string preference)
    {
        if (Preferences.GetInt(preference) == 0)
            CountForAds([counter], () => Preferences.SetInt(preference, 1));
    }

    private void CountForAds(string[] counters, Action? counted = null)
    {
        var change = new Change { Add = Raised(s_adCounters, counters) };
        Ask(call => call.Tables.Update(Schema.AdConditions, Schema.AdConditions.Key(adtablehashkey), change), answer =>
        {
            if (answer.IsDone)
                counted?.Invoke();
        });
    }
}
