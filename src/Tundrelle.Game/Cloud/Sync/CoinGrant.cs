using System.Globalization;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Pays the coins that the operator puts into "GoldsToAdd" exactly once. The device that clears the attribute leaves the amount in the row
/// under a claim number, so it still pays when the answer was lost and others have claimed later grants. It keeps that number only while a
/// grant is open, because a copy of the data folder would share it.
/// </summary>
internal static class CoinGrant
{
    private const string Offered = "GoldsToAdd";
    private const string Claim = "GoldsClaim";

    private static Preferences Preferences => World.Current.Preferences;

    /// <summary>The attribute with the amount of this device's open claim.</summary>
    private static string Claimed => AmountOf(Preferences.GetInt(Claim));

    public static bool IsDue(Row profile) => profile.Int(Offered) != 0 || IsClaimed(profile);

    /// <summary>Reads the profile row, and claims an open grant unless an earlier one of this device is still to be paid.</summary>
    /// <param name="then">Told the row afterwards.</param>
    public static void ReadProfile(CloudLink link, Action<Answer<Row?>> then)
        => link.Ask(static call => call.Tables.Get(Schema.Profiles, call.ProfileKey), answer =>
        {
            if (!answer.IsDone || answer.Value is not { } profile || profile.Int(Offered) == 0 || IsClaimed(profile))
            {
                then(answer);
                return;
            }
            if (!Preferences.Has(Claim))
                Preferences.SetInt(Claim, World.Current.Inbox.Chance.Range(1, 1 << 30));
            int claim = Preferences.GetInt(Claim);
            link.Ask<Row?>(call => TryClaim(call, profile, claim), then);
        });

    /// <summary>Pays what this device has claimed. A negative grant takes back no more than the player has.</summary>
    public static void Pay(Row profile)
    {
        int? claimed = IsClaimed(profile) ? profile.Int(Claimed) : null;
        if (claimed is not null || profile.Int(Offered) == 0)
            Preferences.Delete(Claim);
        if (claimed is null)
            return;
        int balance = UserProfile.CurrencyBalance;
        int coins = (int)(Math.Clamp((long)balance + claimed.Value, 0, int.MaxValue) - balance);
        UserProfile.AddCurrency(coins, GoldType.Purchased);
        BoughtCoins.Add(coins);
    }

    private static bool IsClaimed(Row profile) => Preferences.Has(Claim) && profile[Claimed] is not null;

    private static string AmountOf(int claim) => string.Create(CultureInfo.InvariantCulture, $"GoldsClaimed_{claim}");

    private static Row TryClaim(CloudCall call, Row profile, int claim)
    {
        var answer = call.Tables.Update(
            Schema.Profiles,
            call.ProfileKey,
            new() { Set = new() { [Offered] = 0, [AmountOf(claim)] = profile.Int(Offered) } },
            new Condition.Compare(Offered, Relation.Equal, profile[Offered]!.Value) & new Condition.Missing(AmountOf(claim)));
        return answer.WasAccepted ? answer.Value : profile;
    }
}
