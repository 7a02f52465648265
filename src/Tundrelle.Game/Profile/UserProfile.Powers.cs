using System.Globalization;
using System.Xml.Linq;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>The power of the cookie; all others that are used inside a level have numbers below the boosters'.</summary>
    private const int CookiePower = 11;
    private const int FirstBooster = 7;
    private const int StartingCount = 2;

    private static readonly string[] s_boosterNames = ["Rainbow", "Bomb-Plus", "Rocket", "Bomb-Stripe"];

    /// <summary>The powers that the player may hold, in the order of the document.</summary>
    public List<PowerData> PowerDetails { get; } = [];

    public PowerData? GetPowerDetails(int powerId) => PowerDetails.Find(power => power.powerId == powerId);

    public int GetPowerCount(int powerId) => GetPowerDetails(powerId)?.powerCount ?? 0;

    /// <param name="powerCount">How many there are now, not the difference.</param>
    /// <param name="isPowerUsed">One was used in a level.</param>
    public void SetPowerCount(int powerId, int powerCount, PowerSetOperation operation, bool isPowerUsed)
    {
        if (GetPowerDetails(powerId) is not { } power)
            return;
        if (operation is PowerSetOperation.PurchasedByInApp or PowerSetOperation.PurchasedByCoin
            or PowerSetOperation.PurchasedByVideo or PowerSetOperation.RevertedPaidPower)
        {
            Count("RevenueGeneratedPowerCount", powerCount - power.powerCount);
        }

        power.powerCount = powerCount;
        foreach (var element in PowerElements().Where(element => LevelElement.IntegerOf(element, "id") == powerId))
            element.SetAttributeValue("value", powerCount.ToString(CultureInfo.InvariantCulture));

        if (isPowerUsed)
        {
            if (powerId is < FirstBooster or CookiePower)
                Count("TotalPowersUsed", 1);
            Count($"TotalPower{powerId}Used", 1);
        }
        xdoc_userData.Save();
    }

    /// <summary>Adds free powers to the statistics of the last unlocked level.</summary>
    /// <param name="ignoreCondition">Also while special levels are played.</param>
    public void UpdateFreePowersInLevel(int updatedCount, bool ignoreCondition)
    {
        if (!ignoreCondition && CurrentRunningSpecialTheme.Length > 0)
            return;
        if (GetLevelData(lastUnlokedLevel, "") is { } level)
            UpdateLevelData(level with { FreePowers = level.FreePowers + updatedCount }, true, "");
    }

    /// <summary>Adds free coins to the statistics of the last unlocked level.</summary>
    public void UpdateFreeCoinsInLevel(int updatedCount)
    {
        if (GetLevelData(lastUnlokedLevel, "") is { } level)
            UpdateLevelData(level with { FreeCoins = level.FreeCoins + updatedCount }, true, "");
    }

    /// <summary>Grants one reward of a league or tournament.</summary>
    public void UpdateCollectedRewards(GameRewardType reward, int rewardValue)
    {
        if (reward == GameRewardType.Coin)
        {
            AddCurrency(rewardValue, GoldType.Free);
            return;
        }
        int power = reward == GameRewardType.CookieKid ? CookiePower : (int)reward;
        SetPowerCount(power, GetPowerCount(power) + rewardValue, PowerSetOperation.PurchasedByInApp, isPowerUsed: false);
        UpdateFreePowersInLevel(rewardValue, ignoreCondition: true);
    }

    /// <summary>Gives players of earlier versions the boosters that came later, and marks the rewards of the episodes behind them as paid.</summary>
    private void AddNewPowerElements()
    {
        var known = PowerElements().Select(power => LevelElement.IntegerOf(power, "id")).ToHashSet();
        if (IsFirstTime("newPowersAddedInXml") && known.Count > 0)
        {
            for (int id = FirstBooster; id < FirstBooster + s_boosterNames.Length; id++)
            {
                if (!known.Contains(id))
                    xdoc_userData.Root!.Add(NewPowerElement(id, s_boosterNames[id - FirstBooster]));
            }
        }
        if (IsFirstTime("EpisodeRewardPrefsSet"))
        {
            for (int episode = GetEpisodeNumberFromLevelNumber(lastUnlokedLevel, "") - 1; episode > 0; episode--)
                World.Preferences.SetInt($"EpisdoeCompleteReward_{episode}", 1);
        }
    }

    private static XElement NewPowerElement(int id, string name)
        => new("Power", new XAttribute("id", id), new XAttribute("Desc", name), new XAttribute("value", StartingCount));

    private void LoadUserData()
    {
        foreach (var power in PowerElements())
            PowerDetails.Add(new(LevelElement.IntegerOf(power, "id"), LevelElement.IntegerOf(power, "value"), power.Attribute("Desc")?.Value ?? ""));
        Static.CurrencyBalance = Total("Gold");
    }

    private IEnumerable<XElement> PowerElements() => xdoc_userData.Root?.Elements("Power") ?? [];

    private bool IsFirstTime(string key)
    {
        if (World.Preferences.GetInt(key) != 0)
            return false;
        World.Preferences.SetInt(key, 1);
        return true;
    }
}
