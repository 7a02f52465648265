using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart.Boosters;

/// <summary>
/// The choice of boosters before a level. One that the player lacks is bought with the click that selects it, and a second click
/// undoes the purchase. The stock is debited later, when the board places the booster.
/// </summary>
public sealed class BoosterPanel : Component
{
    private const float TapPause = 0.5f;

    private sealed class Shared
    {
        /// <summary>The choice of the last visit, which a remote setting may carry over.</summary>
        public Dictionary<int, PowerDetails> Entries { get; } = [];
    }

    /// <summary>
    /// The stock at the last refresh. It leaves out what has been bought since, which can still be given back. Empty until the panel
    /// opens, which waits for the level's preview.
    /// </summary>
    private readonly Dictionary<int, int> _owned = [];
    private readonly HashSet<int> _purchasedPowers = [];
    private readonly Dictionary<int, PowerDetails> _entriesOfVisit = [];

    /// <summary>The booster that is taught on this visit, or 0. It cannot be deselected.</summary>
    public int ShowBoostHelpNo { get; private set; }

    public BoosterHelp? Help { get; set; }

    /// <summary>False starts without the last choice, and leaves it as it is, whatever the remote setting says.</summary>
    public bool CarriesOver { get; set; } = true;

    /// <summary>How the refunded price of a deselected booster is counted.</summary>
    public GoldType RefundKind { get; set; } = GoldType.Purchased;

    public BoosterVideo? Video { get; set; }

    /// <summary>A free booster was won, and the level is to start with it at once.</summary>
    public event Action? StartWanted;

    /// <summary>The entries of the offered boosters, for the level session; none before the panel has opened.</summary>
    public IEnumerable<PowerDetails> powerDetails => Buttons.Where(button => _owned.ContainsKey(button.Id)).Select(button => EntryOf(button.Id));

    private Dictionary<int, PowerDetails> Entries => CarriesOver ? World.Shared<Shared>().Entries : _entriesOfVisit;

    private IEnumerable<BoosterButton> Buttons => Object.GetAllBelow<BoosterButton>();

    /// <summary>Unlocks the boosters that are due, offers those that suit the level, and teaches a new one.</summary>
    public void Open(bool isBossLevel)
    {
        if (!FirebaseController.remoteConfig.boostscreen_powers_carryforward)
            Entries.Clear();
        foreach (var button in Object.GetAllBelow<BoosterButton>(alsoInactive: true))
        {
            var (booster, entry) = (button.Booster, EntryOf(button.Id));
            bool isNew = booster.Unlock();
            button.Object.Active = booster.IsOffered(isBossLevel);
            entry.isUsed &= booster is { IsUnlocked: true, Stock: > 0 };
            // What is carried over needs stock, even a free booster.
            if (booster.Stock == 0)
                (entry.isGetFreePower, entry.GetFreePowerCount) = (false, 0);
            if (isNew && button.Object.Active && !entry.isUsed && booster.Stock > 0)
            {
                ShowBoostHelpNo = booster.Id;
                Help?.Teach(button);
            }
        }
        int first = Booster.All[0].UnlockLevel;
        UserProfile.instance?.haveUnlockPowerInBoost = UserProfile.CurrentLevel == first || UserProfile.lastUnlokedLevel > first;
        if (ShowBoostHelpNo == 0)
            Video?.Offer(this, isBossLevel);
        GetPowerData();
    }

    /// <summary>Draws a booster that the level gets for nothing, and returns its id. A selected rocket is not drawn.</summary>
    public int SetPowers(bool isBossLevel)
    {
        int id = Booster.GetRewardedPowerId(isBossLevel, World.Rules);
        if (id == PowerId.RocketBooster && EntryOf(id).isUsed)
            id = World.Rules.Coin() ? PowerId.Rainbow : PowerId.FreezeBlast;
        var entry = EntryOf(id);
        (entry.isGetFreePower, entry.GetFreePowerCount) = (true, entry.GetFreePowerCount + 1);
        return id;
    }

    public void StartGameWithDelay() => StartWanted?.Invoke();

    /// <summary>Reads the stock anew.</summary>
    public void GetPowerData()
    {
        foreach (var button in Buttons)
        {
            _owned[button.Id] = button.Booster.Stock;
            SetPowerData(button);
        }
    }

    /// <summary>Undoes every purchase of this visit.</summary>
    public void ResetCurrencyOnExit()
    {
        foreach (int id in _purchasedPowers.ToArray())
        {
            GiveBack(Booster.Of(id), GoldType.Purchased);
            EntryOf(id).isUsed = false;
        }
        GetPowerData();
    }

    [Bound]
    public void OnPowerClick(int powerNumber)
    {
        var button = Buttons.First(button => button.Id == powerNumber);
        var entry = EntryOf(powerNumber);
        if (!InputController.canInput || !button.Booster.IsUnlocked || entry.isUsed && powerNumber == ShowBoostHelpNo
            || !_owned.TryGetValue(powerNumber, out int stock))
        {
            return;
        }
        InputController.instance.DisableInputForDelay(TapPause);
        Object.PlaySound(entry.isUsed ? "ButtonTapSound2" : "powerTapSound");
        if (stock < 1)
        {
            if (entry.isUsed)
                GiveBack(button.Booster, RefundKind);
            else if (!Buy(button.Booster))
                return;
        }
        entry.isUsed = !entry.isUsed;
        SetPowerData(button);
        button.Object.RestartTween("tap", below: true);
        if (entry.isUsed)
            ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", place: button.Object.Position);
        if (powerNumber == ShowBoostHelpNo)
            Help?.onHideBoostHelp();
    }

    protected override void OnEnable() => UserProfile.OnPurchaseGranted += OnPurchaseGranted;

    protected override void OnDisable()
    {
        UserProfile.OnPurchaseGranted -= OnPurchaseGranted;
        foreach (int id in _purchasedPowers)
            FirebaseController.analytics.LogSpecurrencyForPowers(id, Booster.Of(id).Cost);
        _purchasedPowers.Clear();
    }

    private void OnPurchaseGranted(SkuData _) => GetPowerData();

    private PowerDetails EntryOf(int id) => Entries.TryGetValue(id, out var entry) ? entry : Entries[id] = new((GameRewardType)id);

    private void SetPowerData(BoosterButton button) => button.Show(_owned[button.Id], EntryOf(button.Id).isUsed);

    /// <summary>Opens the shop and returns false if there are too few coins.</summary>
    private bool Buy(Booster booster)
    {
        if (!UserProfile.DeductCurrency(booster.Cost, shouldUpdateAWS: false))
        {
            StackManager.instance.OpenShopScreen(ShopOpener.Booster(booster.Id));
            return false;
        }
        UserProfile.instance?.AddPowers(booster.Id, 1, PowerSetOperation.PurchasedByCoin);
        _purchasedPowers.Add(booster.Id);
        return true;
    }

    private void GiveBack(Booster booster, GoldType kind)
    {
        if (!_purchasedPowers.Remove(booster.Id))
            return;
        UserProfile.AddCurrency(booster.Cost, kind);
        UserProfile.UpdateCurrencyBalance();
        UserProfile.instance?.AddPowers(booster.Id, -1, PowerSetOperation.RevertedPaidPower);
    }
}
