using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>The rows of the constants table, which the device keeps as preferences. Only the names listed here are taken.</summary>
public static class ServerConstants
{
    private static readonly (string Name, string Preference)[] s_texts =
    [
        ("spl_level_retries_google", StoredKeys.SplLevelRetries),
        ("SpotAdUpdateDateTime", StoredKeys.SpotAdDataUpdate),
    ];

    /// <summary>Stored under their own names. A value that is not a whole number gives the fallback, or without one changes nothing.</summary>
    private static readonly (string Name, int? Fallback)[] s_numbers =
    [
        .. from episodes in new[] { "1", "2", "3_4", "5_Onwards" }
           from variant in new[] { "Sp", "Spl" }
           select ($"Episode_{episodes}_{variant}_Retry_Count", (int?)null),
        (StoredKeys.OfferPopupCount, 1),
        (StoredKeys.ThemeSaleCount, 1),
        (StoredKeys.LimitedOfferCapLimit, 14),
        ("SpotAdQueryTime", 0),
        ("AmazonGameOnSubmitScoreCount", 5),
        ("LeaderBoard_LevelSlot", 0),
        ("LeaderBoard_Days", 0),
        ("LeaderBoard_UserCount", 0),
        ("DoShowLeaderBoardScreen", 0),
    ];

    /// <summary>Read by a listener of <see cref="DataBaseManager.ConstantReceived"/>.</summary>
    private static readonly string[] s_passedOn = [StoredKeys.CurrentVersionForVideoWSA, StoredKeys.SessionWiseVideoDownloadLimitForVideoWSA, StoredKeys.SessionWiseShowVideoLimitForVideoWSA];

    public static bool IsKnown(string name) => s_passedOn.Contains(name) || s_texts.Any(text => text.Name == name) || s_numbers.Any(number => number.Name == name);

    internal static void FillMWConstantsData(IReadOnlyList<Row> rows)
    {
        var preferences = World.Current.Preferences;
        var byName = rows.ToDictionary(static row => row.Text("Name"));
        foreach (var (name, preference) in s_texts)
        {
            if (byName.TryGetValue(name, out var row))
                preferences.SetString(preference, row.Text("Value"));
        }
        foreach (var (name, fallback) in s_numbers)
        {
            if (byName.TryGetValue(name, out var row) && (row.WholeNumber("Value") ?? fallback) is { } value)
                preferences.SetInt(name, value);
        }
        UserProfile.instance?.SetSPLRetryData();
    }
}
