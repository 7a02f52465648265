using System.Globalization;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Keeps the coins that were bought on this device, or that the operator gave to it, when the server's take the place of its own. A
/// balance goes with a list such as "17:500 42:80": how many such coins it contains, by device. So a device sees when the server's
/// balance comes from one that did not know of them.
/// </summary>
internal static class BoughtCoins
{
    public const string Contained = "BoughtCoins";

    /// <summary>The preference with this device's number in the lists. An erasure spares it while other players' lists wait here.</summary>
    public const string DeviceNumber = "DeviceNumber";

    /// <summary>How many more coins than a new player a returning one had on this device. It counts until the server's balance is taken.</summary>
    private const string Surplus = "BoughtCoinsSurplus";

    /// <summary>The list of the device's own balance.</summary>
    public static string List
    {
        get => World.Current.Preferences.GetString(Contained);
        private set => World.Current.Preferences.SetString(Contained, value);
    }

    private static string Prefix
    {
        get
        {
            var world = World.Current;
            if (!world.Preferences.Has(DeviceNumber))
                world.Preferences.SetInt(DeviceNumber, world.Inbox.Chance.Range(1, 1 << 30));
            return $"{world.Preferences.GetInt(DeviceNumber)}:";
        }
    }

    public static void OnGranted(IReadOnlyList<RewardDetails> rewards, RewardSource source)
    {
        if (source == RewardSource.Purchase)
            Add(rewards.Where(static reward => reward.Id == GameRewardType.Coin).Sum(static reward => reward.Value));
    }

    /// <summary>Another person's coins are on the device from now on. The list of the former one waits for their return.</summary>
    /// <param name="surplus">By how much the former balance was above the present one.</param>
    public static void ChangePlayer(string formerId, string id, int surplus)
    {
        World.Current.Preferences.SetInt(Surplus, surplus);
        PersonalValues.Exchange(World.Current.Preferences, formerId, id, Contained, Surplus);
    }

    /// <summary>
    /// A guest joins their account. They may have left its list on this device, before an erasure made them a guest: what was bought with
    /// either counts.
    /// </summary>
    public static void Join(string id)
    {
        string present = List;
        List = "";
        PersonalValues.TakeUp(World.Current.Preferences, id, Contained, Surplus);
        int left = OwnIn(List);
        List = present;
        Add(left);
    }

    /// <summary>Call it when the server's balance has been taken. Coins that were spent on this device do not come back.</summary>
    /// <param name="balance">The device's balance before.</param>
    public static void Restore(Row profile, int balance)
    {
        long owned = (long)balance + World.Current.Preferences.GetInt(Surplus);
        World.Current.Preferences.Delete(Surplus);
        int bought = OwnIn(List);
        List = profile.Text(Contained);
        int missing = (int)Math.Min(Math.Min(owned, int.MaxValue - UserProfile.CurrencyBalance), bought - OwnIn(List));
        if (missing <= 0)
            return;
        Add(missing);
        UserProfile.AddCurrency(missing, GoldType.Purchased);
    }

    /// <summary>The device's balance contains this many more of these coins; fewer when the operator has taken some back.</summary>
    public static void Add(int coins)
    {
        if (coins == 0)
            return;
        string own = string.Create(CultureInfo.InvariantCulture, $"{Prefix}{Math.Max(0, OwnIn(List) + coins)}");
        List = string.Join(' ', List.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(static entry => !IsOwn(entry)).Append(own));
    }

    /// <summary>Any client may have written the server's list.</summary>
    private static int OwnIn(string list)
        => Math.Max(0, ExtentionMenthods.TryParseInt(Array.Find(list.Split(' '), IsOwn)?[Prefix.Length..], 0));

    private static bool IsOwn(string entry) => entry.StartsWith(Prefix, StringComparison.Ordinal);
}
