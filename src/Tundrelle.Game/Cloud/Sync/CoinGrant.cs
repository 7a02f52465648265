using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Pays the coins that the operator puts into "GoldsToAdd" exactly once. The device that clears the attribute leaves the amount and
/// its claim number in the row, so it still pays when the answer was lost; then it takes the next number.
/// </summary>
internal static class CoinGrant
{
    private const string Offered = "GoldsToAdd";
    private const string Claimed = "GoldsClaimed";
    private const string Claim = "GoldsClaim";

    /// <summary>The number under which this device claims the next grant.</summary>
    public static int NextClaim
    {
        get
        {
            var world = World.Current;
            if (!world.Preferences.Has(Claim))
                world.Preferences.SetInt(Claim, world.Inbox.Chance.Range(1, 1 << 30));
            return world.Preferences.GetInt(Claim);
        }
    }

    public static bool IsDue(Row profile) => profile.Int(Offered) != 0 || profile.Int(Claim) == NextClaim;

    /// <summary>Claims an open grant, unless an earlier one of this device is still to be paid.</summary>
    /// <returns>The profile row afterwards.</returns>
    public static Row? TryClaim(CloudCall call, Row? profile, int claim)
    {
        if (profile is null || profile.Int(Offered) == 0 || profile.Int(Claim) == claim)
            return profile;
        int coins = profile.Int(Offered);
        var answer = call.Tables.Update(
            Schema.Profiles,
            call.ProfileKey,
            new() { Set = new() { [Offered] = 0, [Claimed] = coins, [Claim] = claim } },
            new Condition.Compare(Offered, Relation.Equal, profile[Offered]!.Value));
        return answer.WasAccepted ? answer.Value : profile;
    }

    /// <summary>Pays what this device has claimed. A negative grant takes back no more than the player has.</summary>
    public static void Pay(Row profile)
    {
        if (profile.Int(Claim) != NextClaim)
            return;
        World.Current.Preferences.SetInt(Claim, NextClaim + 1);
        int balance = UserProfile.CurrencyBalance;
        int coins = (int)(Math.Clamp((long)balance + profile.Int(Claimed), 0, int.MaxValue) - balance);
        UserProfile.AddCurrency(coins, GoldType.Purchased);
        BoughtCoins.Add(coins);
    }
}
