using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Pays the coins that the operator puts into "GoldsToAdd" exactly once. The device that clears the attribute leaves the amount and a
/// claim number in the row, so it still pays when the answer was lost. It keeps that number only while a grant is open, because a copy of
/// the data folder would share it.
/// </summary>
internal static class CoinGrant
{
    private const string Offered = "GoldsToAdd";
    private const string Claimed = "GoldsClaimed";
    private const string Claim = "GoldsClaim";

    private static Preferences Preferences => World.Current.Preferences;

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
        bool isClaimed = IsClaimed(profile);
        if (isClaimed || profile.Int(Offered) == 0)
            Preferences.Delete(Claim);
        if (!isClaimed)
            return;
        int balance = UserProfile.CurrencyBalance;
        int coins = (int)(Math.Clamp((long)balance + profile.Int(Claimed), 0, int.MaxValue) - balance);
        UserProfile.AddCurrency(coins, GoldType.Purchased);
        BoughtCoins.Add(coins);
    }

    private static bool IsClaimed(Row profile) => Preferences.Has(Claim) && profile.Int(Claim) == Preferences.GetInt(Claim);

    private static Row TryClaim(CloudCall call, Row profile, int claim)
    {
        var answer = call.Tables.Update(
            Schema.Profiles,
            call.ProfileKey,
            new() { Set = new() { [Offered] = 0, [Claimed] = profile.Int(Offered), [Claim] = claim } },
            new Condition.Compare(Offered, Relation.Equal, profile[Offered]!.Value));
        return answer.WasAccepted ? answer.Value : profile;
    }
}
