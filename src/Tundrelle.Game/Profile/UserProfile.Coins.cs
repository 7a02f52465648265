using System.Globalization;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private const string CoinUses = "CoinUsedCounter";
    private const string AnnouncedBalance = "CurrentCoinValue";

    /// <summary>Displays count up to a bought sum this much later.</summary>
    private const float PurchaseDelay = 0.5f;

    private sealed partial class Shared
    {
        public int CurrencyBalance;
        public Action<int, float>? CurrencyUpdated;
    }

    /// <summary>Raised after every change of the coins, with the balance and the seconds after which displays follow.</summary>
    public static event Action<int, float>? OnCurrencyUpdated
    {
        add => Static.CurrencyUpdated += value;
        remove => Static.CurrencyUpdated -= value;
    }

    /// <summary>The player's coins.</summary>
    public static int CurrencyBalance => Static.CurrencyBalance;

    public static void AddCurrency(int currencyCount, GoldType goldType)
    {
        ChangeBalance(CurrencyBalance + currencyCount, goldType == GoldType.Purchased ? PurchaseDelay : 0);
        switch (goldType)
        {
            case GoldType.Purchased:
                SetPurchasedGold(GetPurchasedGold() + currencyCount, true);
                break;
            case GoldType.Free:
                SetFreeGold(GetFreeGold() + currencyCount, true);
                instance?.UpdateFreeCoinsInLevel(currencyCount);
                break;
            case GoldType.Revert:
                Count(CoinUses, -1);
                break;
        }
        SaveBalance(true);
    }

    /// <summary>Spends coins.</summary>
    /// <returns>False, with nothing changed, when the player has fewer.</returns>
    public static bool DeductCurrency(int currencyCount)
    {
        if (CurrencyBalance < currencyCount)
            return false;
        Count(CoinUses, 1);
        ChangeBalance(CurrencyBalance - currencyCount, 0);
        SetSpentGold(GetSpentGold() + currencyCount, false);
        SaveBalance(true);
        return true;
    }

    /// <summary>Takes over a balance that is known better elsewhere.</summary>
    public static void ResetCurrency(int currencyCount, bool doSaveXML)
    {
        ChangeBalance(currencyCount, 0);
        SaveBalance(doSaveXML);
    }

    /// <summary>Lets displays show the balance.</summary>
    public static void UpdateCurrencyBalance() => Static.CurrencyUpdated?.Invoke(CurrencyBalance, 0);

    /// <summary>All coins ever received free, spent and bought.</summary>
    public static int GetFreeGold() => Total("FreeGold");

    public static int GetSpentGold() => Total("SpentGold");

    public static int GetPurchasedGold() => Total("PurchasedGold");

    public static void SetFreeGold(int goldValue, bool doSaveXML) => SetTotal("FreeGold", goldValue, doSaveXML);

    public static void SetSpentGold(int goldValue, bool doSaveXML) => SetTotal("SpentGold", goldValue, doSaveXML);

    public static void SetPurchasedGold(int goldValue, bool doSaveXML) => SetTotal("PurchasedGold", goldValue, doSaveXML);

    private static void ChangeBalance(int balance, float delay)
    {
        Static.CurrencyBalance = balance;
        Static.CurrencyUpdated?.Invoke(balance, delay);
    }

    private static void SaveBalance(bool doSaveXML) => SetTotal("Gold", CurrencyBalance, doSaveXML);

    private static int Total(string name)
        => instance?.xdoc_userData.Root?.Element(name) is { } total ? LevelElement.IntegerOf(total, "value") : 0;

    private static void SetTotal(string name, int value, bool doSaveXML)
    {
        if (instance?.xdoc_userData is not { } document || document.Root?.Element(name) is not { } total)
            return;
        total.SetAttributeValue("value", value.ToString(CultureInfo.InvariantCulture));
        if (doSaveXML)
            document.Save();
    }

    private static void Count(string key, int change)
    {
        var preferences = World.Current.Preferences;
        preferences.SetInt(key, preferences.GetInt(key) + change);
    }

    private void NoteBalance(int balance, float delay) => World.Preferences.SetInt(AnnouncedBalance, balance);
}
