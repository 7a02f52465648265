using System.Globalization;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>Visits to a selling window are recorded from this one on.</summary>
    private const int FirstRecordedVisit = 3;

    /// <summary>The preference with the row of paying players as this device wrote it last.</summary>
    private const string WrittenPayer = "WrittenPayer";

    /// <summary><see cref="lstUserInAppTypes"/> has been loaded.</summary>
    public event Action? PurchaseHistoryLoaded;

    /// <summary>The descriptions of the products that the player bought on any device, oldest first.</summary>
    public IReadOnlyList<string> lstUserInAppTypes { get; private set; } = [];

    /// <summary>Records a purchase under its order id. An order that is recorded already stays as it is.</summary>
    public void InsertUserPurchaseData(SkuData product, PaidOrder order)
    {
        if (!IsOnline)
            return;
        var row = ProfileRow.Device(_profile!).With(new()
        {
            ["ProductId"] = product.sku,
            ["Currency"] = product.currencycode,
            ["Coins"] = product.rewardtext,
            ["InAppType"] = product.inappdescription,
            ["BasePrice"] = product.baseprice,
            ["Price"] = product.price,
            ["IsPractice"] = order.IsPractice ? 1 : 0,
            ["PlayingDay"] = _profile!.GetPlayingDay(),
            ["SessionCount"] = SessionManager.instance.SessionCount,
            ["ShopOpenCount"] = UserProfile.GetShopOpenCount(),
            ["LastUnlockedLevel"] = UserProfile.lastUnlokedLevel,
            ["LastLevelRetry"] = _profile.GetLevelData(UserProfile.lastUnlokedLevel, "")?.LevelRetry ?? 0,
            ["IsFBLogin"] = SocialAccount.isUserLoggedIn ? 1 : 0,
            ["RunningEvent"] = FirebaseController.Instance.CurrentRunningTournaments("purchase"),
            ["PurchaseDate"] = ServerTime.Write(World.Current.UtcNow),
        });
        Ask(call => call.Tables.Put(Schema.Purchases, row.With(Schema.Purchases.Key(call.PlayerId, order.OrderId)), onlyIfAbsent: true));
    }

    /// <summary>Records a visit to a selling window.</summary>
    /// <param name="spentTime">Seconds.</param>
    /// <param name="clickedInApp">The descriptions of the products that the player asked for.</param>
    public void InsertUserShopDetails(string openFrom, int spentTime, string clickedInApp, int shopOpenBeforePurchase, string screenName)
    {
        if (!IsOnline || UserProfile.GetShopOpenCount() < FirstRecordedVisit)
            return;
        int purchases = _profile!.GetTotalInAppCount();
        Insert(Schema.ShopVisits, "RegisterDate", null, new()
        {
            ["TotalShopOpenCount"] = UserProfile.GetShopOpenCount(),
            ["SpentTime"] = spentTime,
            ["ClickedInApp"] = clickedInApp.Length > 0 ? clickedInApp : "NA",
            ["IsPaying"] = purchases > 0 ? 1 : 0,
            ["TotalInApp"] = purchases,
            ["OpenFrom"] = openFrom,
            ["OpenBeforePurchase"] = shopOpenBeforePurchase,
            ["OpenDate"] = World.Current.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
            ["ScreenName"] = screenName,
        });
    }

    /// <summary>Writes the payer tier into the player's row of paying players. A player without purchases has no row.</summary>
    public void UpdatePayingUserData()
    {
        if (!IsOnline || _profile!.PayingUserType == "Normal" || _profile.GetTotalInAppCount() == 0)
            return;
        var change = new Change
        {
            Set = ProfileRow.Device(_profile).With(new()
            {
                ["UserType"] = _profile.PayingUserType,
                ["TotalInApp"] = _profile.GetTotalInAppCount(),
                ["LastUnlockedLevel"] = UserProfile.lastUnlokedLevel,
            }),
        };
        string written = $"{Link.PlayerId}: {change.Set}";
        if (Preferences.GetString(WrittenPayer) == written)
            return;
        Ask(call => call.Tables.Update(Schema.PayingPlayers, Schema.PayingPlayers.Key(call.PlayerId), change), answer =>
        {
            if (answer.IsDone)
                Preferences.SetString(WrittenPayer, written);
        });
    }

    /// <summary>Loads <see cref="lstUserInAppTypes"/>.</summary>
    public void GetCurrentUserInapp() => Ask(static call => call.Tables.Query(Schema.Purchases, new(call.PlayerId)), rows =>
    {
        if (!rows.IsDone)
            return;
        lstUserInAppTypes = [.. rows.Value.OrderBy(static row => ServerTime.Read(row.Text("PurchaseDate"))).Select(static row => row.Text("InAppType"))];
        PurchaseHistoryLoaded?.Invoke();
    });
}
