using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// The attributes of the profile row that belong to the device. Only these are written, so counters, the league and the operator's
/// grants in the same row stay as they are.
/// </summary>
internal static class ProfileRow
{
    public const string LastUnlockedLevel = "LastUnlockedLevel";

    /// <summary>These rise at the mere start of the game, and wait until the player has done something.</summary>
    private static readonly string[] s_startCounters = ["NewSessionsForAds", "PlayingDay"];

    public static Row Of(UserProfile profile, int lastUnlockedLevel)
    {
        var row = Coins().With(Device(profile)).With(new()
        {
            [LastUnlockedLevel] = lastUnlockedLevel,
            ["AvatarId"] = UserProfile.avatarId,
            ["FirstPlayingDay"] = ServerTime.Write(UserProfile.firstPlayingDay),
            ["PlayingDay"] = profile.GetPlayingDay(),
            ["NewSessionsForAds"] = SessionManager.instance.GetNewSessionsCount(),
            ["IpAddress"] = IpAddressManager.instance.IpAddress,
            ["ShopOpenCount"] = UserProfile.GetShopOpenCount(),
            [BoughtCoins.Contained] = BoughtCoins.List,
        });
        if (UserProfile.UserName.Length > 0)
            row = row.With(new() { ["UserName"] = UserProfile.UserName });
        // The placeholder would put every guest into one partition of "FB_Id-index".
        return UserProfile.previousFacebookId == SocialAccount.NoId ? row : row.With(new() { ["FB_Id"] = UserProfile.previousFacebookId });
    }

    /// <summary>Whether a write of these attributes would tell the server more than that the game was started.</summary>
    public static bool HasNews(Row attributes, Row stored)
        => attributes.Attributes.Any(attribute => stored[attribute.Key] != attribute.Value && !s_startCounters.Contains(attribute.Key));

    public static Row Coins() => new()
    {
        ["Gold"] = UserProfile.CurrencyBalance,
        ["FreeGold"] = UserProfile.GetFreeGold(),
        ["SpentGold"] = UserProfile.GetSpentGold(),
        ["PurchasedGold"] = UserProfile.GetPurchasedGold(),
    };

    public static Row Device(UserProfile profile) => new()
    {
        ["AppVersion"] = profile.AppVersion,
        ["Platform"] = profile.PlatForm,
        ["Device"] = profile.DeviceInfo,
    };

    /// <summary>Replaces the device's coins, name and history with the server's. What the row lacks stays.</summary>
    public static void Take(UserProfile profile, Row row)
    {
        UserProfile.SetFreeGold(row.Int("FreeGold", UserProfile.GetFreeGold()), doSaveXML: false);
        UserProfile.SetSpentGold(row.Int("SpentGold", UserProfile.GetSpentGold()), doSaveXML: false);
        UserProfile.SetPurchasedGold(row.Int("PurchasedGold", UserProfile.GetPurchasedGold()), doSaveXML: false);
        UserProfile.ResetCurrency(Math.Max(0, row.Int("Gold", UserProfile.CurrencyBalance)), doSaveXML: true);
        if (ServerTime.Read(row.Text("FirstPlayingDay")) is { } firstDay)
            profile.SetPlayingDay(firstDay);
        if (row.Text("UserName") is { Length: > 0 } name)
            profile.SetUserName(name);
        if (row.Int("AvatarId") is > 0 and var avatar)
            profile.World.Preferences.SetInt(StoredKeys.AvatarId, UserProfile.avatarId = avatar);
        if (row.Int("NewSessionsForAds") is > 0 and var sessions)
            profile.World.Preferences.SetInt(StoredKeys.NewSessionCount, sessions);
    }
}
