using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>Seconds that coin and cloud checks wait for the server.</summary>
    public const float DefaultThresoldTime = 10;

    private const string CoinUses = StoredKeys.CoinUsedCounter;
    private const string AnnouncedBalance = StoredKeys.CurrentCoinValue;

    /// <summary>Seconds by which coin displays delay showing bought coins.</summary>
    private const float PurchaseDelay = 0.5f;

    private sealed partial class Shared
    {
        public int CurrencyBalance;
        public Action<int, float>? CurrencyUpdated;
        public Action? CurrencyAdded;
        public Action<bool>? CurrencySpent;
    }

    /// <summary>Raised on every change of the balance, with the seconds by which displays delay showing it.</summary>
    public static event Action<int, float>? OnCurrencyUpdated
    {
        add => Static.CurrencyUpdated += value;
        remove => Static.CurrencyUpdated -= value;
    }

    /// <summary>Coins were added and the cloud profile is out of date.</summary>
    public static event Action? OnCurrencyAdded
    {
        add => Static.CurrencyAdded += value;
        remove => Static.CurrencyAdded -= value;
    }

    /// <summary>Coins were spent and the cloud is to be told; true when the sync overlay is to show meanwhile.</summary>
    public static event Action<bool>? OnCurrencySpent
    {
        add => Static.CurrencySpent += value;
        remove => Static.CurrencySpent -= value;
    }

    /// <summary>The player's coins.</summary>
    public static int CurrencyBalance => Static.CurrencyBalance;

    /// <param name="shownAfter">Seconds by which coin displays wait, for coins that are still flying.</param>
    public static void AddCurrency(int currencyCount, GoldType goldType, float? shownAfter = null)
    {
        ChangeBalance(Sum(CurrencyBalance, currencyCount), shownAfter ?? (goldType == GoldType.Purchased ? PurchaseDelay : 0));
        switch (goldType)
        {
            case GoldType.Purchased:
                SetPurchasedGold(Sum(GetPurchasedGold(), currencyCount), true);
                break;
            case GoldType.Free:
                SetFreeGold(Sum(GetFreeGold(), currencyCount), true);
                instance?.UpdateFreeCoinsInLevel(currencyCount);
                FirebaseController.analytics.LogVirtualCurrencyEarn(VirtualCurrency.Coin, currencyCount);
                break;
            case GoldType.Revert:
                CountCoinUse(-1);
                break;
        }
        SaveBalance(true);
        Static.CurrencyAdded?.Invoke();
    }

    /// <summary>Spends coins.</summary>
    /// <returns>False, with nothing changed, when the player has fewer.</returns>
    public static bool DeductCurrency(int currencyCount, bool shouldUpdateAWS = true, bool enableLoading = false)
    {
        if (CurrencyBalance < currencyCount)
            return false;
        CountCoinUse(1);
        ChangeBalance(CurrencyBalance - currencyCount, 0);
        SetSpentGold(Sum(GetSpentGold(), currencyCount), false);
        SaveBalance(true);
        if (Constants.AWSSync && shouldUpdateAWS)
            Static.CurrencySpent?.Invoke(enableLoading);
        return true;
    }

    /// <summary>Sets the balance to the cloud's value. No total or counter changes.</summary>
    public static void ResetCurrency(int currencyCount, bool doSaveXML)
    {
        ChangeBalance(currencyCount, 0);
        SaveBalance(doSaveXML);
    }

    /// <summary>Raises <see cref="OnCurrencyUpdated"/> so that coin displays refresh.</summary>
    public static void UpdateCurrencyBalance() => Static.CurrencyUpdated?.Invoke(CurrencyBalance, 0);

    /// <summary>Coin totals: received free, spent, and bought.</summary>
    public static int GetFreeGold() => Total("FreeGold");

    public static int GetSpentGold() => Total("SpentGold");

    public static int GetPurchasedGold() => Total("PurchasedGold");

    public static void SetFreeGold(int goldValue, bool doSaveXML) => SetTotal("FreeGold", goldValue, doSaveXML);

    public static void SetSpentGold(int goldValue, bool doSaveXML) => SetTotal("SpentGold", goldValue, doSaveXML);

    public static void SetPurchasedGold(int goldValue, bool doSaveXML) => SetTotal("PurchasedGold", goldValue, doSaveXML);

    /// <summary>Stops at the largest number, which a damaged file or answer can name. One coin or power more would make it a debt.</summary>
    private static int Sum(int count, int more) => (int)Math.Min((long)count + more, int.MaxValue);

    private static void ChangeBalance(int balance, float delay)
    {
        Static.CurrencyBalance = balance;
        Static.CurrencyUpdated?.Invoke(balance, delay);
    }

    private static void SaveBalance(bool doSaveXML) => SetTotal("Gold", CurrencyBalance, doSaveXML);

    private static int Total(string name) => instance?.xdoc_userData.First(name)?.Number("value") ?? 0;

    private static void SetTotal(string name, int value, bool doSaveXML)
    {
        instance?.xdoc_userData.Change(name, total => total.With("value", value));
        if (doSaveXML)
            instance?.xdoc_userData.Save();
    }

    private static void CountCoinUse(int change) => ReportAccuracy(UserProperty.ACC_CoinUsedCount, World.Current.Preferences.AddInt(CoinUses, change));

    private void OnCurrencyUpdatedEvent(int balance, float delay)
    {
        if (balance == World.Preferences.GetInt(AnnouncedBalance))
            return;
        World.Preferences.SetInt(AnnouncedBalance, balance);
        ReportAccuracy(UserProperty.ACC_CurrentCoinValue, balance);
    }
}
