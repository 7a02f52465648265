using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Profile.Documents;

/// <summary>
/// Brings documents of older versions up to the current format. A preference guards each upgrade, and is saved in one transaction with
/// the documents. Running an upgrade again, after lost preferences, does no harm.
/// </summary>
internal sealed class DocumentUpgrades(Preferences preferences, PlayerDocument userData, PlayerDocument levels, PlayerDocument themeLevels)
{
    private const string ObjectivesKey = "DataUpdate_RemainingObjective";
    private const string SessionsKey = "DataUpdate_SessionPatch";

    /// <summary>A total of free coins below this is reset when the oldest format is converted.</summary>
    private const int LeastKeptFreeGold = 20;

    private const int PowersOfOldestFormat = 3;

    /// <summary>Attributes added to the elements of both level documents, by guard key and the value that it reaches.</summary>
    private static readonly (string Key, int Version, (string, string)[] Attributes)[] s_levelAttributes =
    [
        ("DataUpdate_GamePowerdataInLevel", 1,
            Zeros("TotalCoinsSpend", "TotalUsedBoostPower", "MultipalRescue", "TotalSuccessRescue", "TotalUsedInGamePower")),
        ("DataUpdate_MaxRescueInLevel", 1, Zeros("MaxRescueCount")),
        ("DataUpdate_RemainingPowersInLevel", 1,
        [
            ("CoinBalance", "0"), ("RocketPop", "0_0"), ("ScoopPower", "0_0"), ("SugarSurge", "0_0"), ("FreezeBlast", "0_0"),
            ("GlacierMaker", "0_0"), ("RainbowPower", "0_0"), ("PowerPopsicle", "0_0"), ("StripedSlushy", "0_0"), ("LifeCoinSpent", "0"),
        ]),
        ("DataUpdate_FreeCoinsInLevel", 2, Zeros("FreeCoins", "FreePowers", "FreeRescue", "TotalAdSeen")),
        ("DataUpdate_TophyStatusInLevel", 1, Zeros("TrophyEnabled", "TrophyStatus")),
    ];

    public void Run()
    {
        if (IsDue("DataFilesUpdate"))
        {
            AddMissing(levels, [("LikeStatus", "0"), ("Unique_Id", "12345")]);
            preferences.Delete(ObjectivesKey);
            ConvertOldestUserData();
        }
        if (IsDue(ObjectivesKey))
        {
            AddMissing(levels, Zeros("RemainingObjectives"));
            preferences.Delete(SessionsKey);
        }
        if (IsDue(SessionsKey))
            AddMissing(levels, Zeros("StartSession", "EndSession"));
        foreach (var (key, version, attributes) in s_levelAttributes)
        {
            if (!IsDue(key, version))
                continue;
            AddMissing(levels, attributes);
            AddMissing(themeLevels, attributes);
        }
        if (IsDue("DataUpdate_VirozeZeruvPowerPatch"))
            AddMissingPowers(PowerId.CookieBreaker);
        AddNewPowerElements();
    }

    private static (string, string)[] Zeros(params string[] names) => Array.ConvertAll(names, static name => (name, "0"));

    private static void AddMissing(PlayerDocument document, (string, string)[] attributes)
    {
        document.Change(LevelElement.Name, level => level.WithMissing(attributes));
        document.Save();
    }

    /// <summary>Whether the upgrade has yet to run; marks it as done.</summary>
    private bool IsDue(string key, int version = 1)
    {
        if (preferences.GetInt(key) >= version)
            return false;
        preferences.SetInt(key, version);
        return true;
    }

    private void ConvertOldestUserData()
    {
        // Only the oldest format has no playing day. The totals of every later one are right and must survive a missing guard key.
        if (userData.First("PlayingDay") is null)
        {
            userData.Entries.Add(new("PlayingDay", [("value", StoredTime.Write(World.Current.UtcNow))]));
            userData.Change("SpentGold", static total => total.With("value", 0));
            userData.Change("PurchasedGold", static total => total.With("value", 0));
            userData.Change("FreeGold", static total => total.Number("value") < LeastKeptFreeGold ? total.With("value", 0) : total);
        }
        if (userData.All("Power").Count() <= PowersOfOldestFormat)
        {
            RenumberPowers();
            AddMissingPowers(PowerId.FillTray, PowerId.Rocket, PowerId.Bomb);
        }
        userData.Save();
    }

    /// <summary>The oldest format had hammer, swap and plus one as 1, 2 and 3, under other names. Each count moves with its power.</summary>
    private void RenumberPowers()
    {
        var counts = new Dictionary<int, string>();
        foreach (var power in userData.All("Power"))
        {
            if (power.Number("id") is >= 1 and <= PowersOfOldestFormat and int oldId && power["Desc"] != PowerId.Description(oldId))
                counts[oldId % PowersOfOldestFormat + 1] = power["value"] ?? "0";
        }
        userData.Change("Power", power => power.Number("id") is >= 1 and <= PowersOfOldestFormat and int id
            ? power.With("Desc", PowerId.Description(id)).With("value", counts.GetValueOrDefault(id) ?? power["value"] ?? "0")
            : power);
    }

    private void AddNewPowerElements()
    {
        if (IsDue("newPowersAddedInXml") && userData.First("Power") is not null)
            AddMissingPowers(PowerId.Rainbow, PowerId.FreezeBlast, PowerId.RocketBooster, PowerId.BombStripe);
    }

    private void AddMissingPowers(params int[] ids)
    {
        foreach (int id in ids.Except(userData.All("Power").Select(static power => power.Number("id"))).ToList())
            userData.Entries.Add(new("Power", [("id", DocumentEntry.Text(id)), ("Desc", PowerId.Description(id)), ("value", "2")]));
        userData.Save();
    }
}
