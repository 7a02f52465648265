using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const string ArmedPowerKey = "ArmedPower";
    private const string PowerElement = "Power";

    private sealed partial class Shared
    {
        public Action<int>? PowerCountChanged;
    }

    /// <summary>Raised with the id of a power or booster after its count was set.</summary>
    public static event Action<int>? OnPowerCountChanged
    {
        add => Static.PowerCountChanged += value;
        remove => Static.PowerCountChanged -= value;
    }

    /// <summary>The stock of powers and boosters, in document order.</summary>
    public List<PowerData> PowerDetails { get; } = [];

    /// <summary>
    /// The id of a power that was taken from the stock and can still be given back; else 0. One that a kill or another person's login leaves
    /// here returns to its owner.
    /// </summary>
    public int ArmedPower
    {
        get => World.Preferences.GetInt(ArmedPowerKey);
        set => World.Preferences.SetInt(ArmedPowerKey, value);
    }

    public PowerData? GetPowerDetails(int powerId) => PowerDetails.Find(power => power.powerId == powerId);

    public int GetPowerCount(int powerId) => GetPowerDetails(powerId)?.powerCount ?? 0;

    /// <summary>Sets and saves the count of a power. An unknown id is ignored.</summary>
    /// <param name="powerCount">The new count, not the difference.</param>
    /// <param name="isPowerUsed">Counts one use in a level for the statistics.</param>
    public void SetPowerCount(int powerId, int powerCount, PowerSetOperation operation, bool isPowerUsed)
    {
        if (GetPowerDetails(powerId) is not { } power)
            return;
        if (operation is PowerSetOperation.PurchasedByInApp or PowerSetOperation.PurchasedByCoin
            or PowerSetOperation.PurchasedByVideo or PowerSetOperation.RevertedPaidPower)
        {
            ReportAccuracy(UserProperty.ACC_RevGenPowerCount, World.Preferences.AddInt(StoredKeys.RevenueGeneratedPowerCount, powerCount - power.powerCount));
        }

        power.powerCount = powerCount;
        xdoc_userData.Change(PowerElement, entry => entry.Number("id") == powerId ? entry.With("value", powerCount) : entry);
        xdoc_userData.Save();

        if (isPowerUsed)
            CountPowerUse(powerId);
        Static.PowerCountChanged?.Invoke(powerId);
    }

    public void AddPowers(int powerId, int count, PowerSetOperation operation)
        => SetPowerCount(powerId, Sum(GetPowerCount(powerId), count), operation, isPowerUsed: false);

    /// <summary>Takes up the stocks that a person has left on this device.</summary>
    /// <param name="isAnotherUser">False for a guest who joins that person's account: of each power the larger stock stays.</param>
    internal void TakeUpPowers(string id, bool isAnotherUser)
    {
        foreach (var own in Theme_xdoc_levelData.All(PowerElement).Where(element => element[AwayKey] == id).ToList())
        {
            var (power, count) = (own.Number("id"), own.Number("value"));
            SetPowerCount(power, isAnotherUser ? count : Math.Max(count, GetPowerCount(power)), PowerSetOperation.ReceivedFree, isPowerUsed: false);
            Theme_xdoc_levelData.Entries.Remove(own);
        }
        Theme_xdoc_levelData.Save();
    }

    /// <summary>Resets the stocks to a new player's. Those of the former player wait with their special sets, as no server has them.</summary>
    private void PutPowersAside(string id)
    {
        const int StartingStock = 2;
        ReturnArmedPower();
        Theme_xdoc_levelData.Entries.AddRange(xdoc_userData.All(PowerElement).Select(element => element.With(AwayKey, id)));
        foreach (var power in PowerDetails)
            SetPowerCount(power.powerId, StartingStock, PowerSetOperation.ReceivedFree, isPowerUsed: false);
    }

    private void CountPowerUse(int powerId)
    {
        if (!PowerId.IsBooster(powerId))
        {
            World.Preferences.AddInt(StoredKeys.TotalPowersUsed);
            ReportShare(UserProperty.ACC_PowerPerLevelP, StoredKeys.TotalPowersUsed, StoredKeys.TotalCompletedLevelsForPowers);
        }
        World.Preferences.AddInt($"TotalPower{powerId}Used");
    }

    /// <summary>Reads the coins and the stocks of powers. A damaged file may hold numbers below zero.</summary>
    private void LoadUserData()
    {
        foreach (var power in xdoc_userData.All(PowerElement))
            PowerDetails.Add(new(power.Number("id"), Math.Max(0, power.Number("value")), power["Desc"] ?? ""));
        Static.CurrencyBalance = Math.Max(0, Total("Gold"));
        ReturnArmedPower();
    }

    private void ReturnArmedPower()
    {
        if (ArmedPower == 0)
            return;
        AddPowers(ArmedPower, 1, PowerSetOperation.PowerUsed);
        ArmedPower = 0;
    }
}
