using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Results;

/// <summary>Shows a granted product or free coins: the picture rattles, and its coins fly into a counter that starts at the old balance.</summary>
public sealed class PurchaseSuccess : ShopPopup, IWindowClosed, IEveryTick
{
    /// <summary>Seconds after a purchase by which this popup, which counts the coins up from the old balance, covers other coin displays.</summary>
    public const float CoversCountersAfter = 2;

    private const int FlyingCoins = 7;
    private const float FlightSeconds = 0.8f;
    private const float ShakeSeconds = 1.2f;
    private const int Chimes = 10;
    private const float ChimeGap = 0.05f;
    private const float FreeCoinsDelay = 0.5f;

    /// <summary>Seconds until the picture rattles.</summary>
    private const float UsualStart = 0.2f, ProductStart = 1.2f;

    private Action? _afterwards;
    private SceneObject? _coinBelow;

    public ProductView Product { get; set; } = null!;

    public GameCurrency Counter { get; set; } = null!;

    public Label txtHeader { get; set; } = null!;

    public Label txtButtonText { get; set; } = null!;

    /// <summary>Says that nothing was charged.</summary>
    public Label PracticeNote { get; set; } = null!;

    public Skeleton girlCharacter { get; set; } = null!;

    public SceneObject Stars { get; set; } = null!;

    private SceneObject Picture => Product.Picture!.Object;

    private SceneObject CounterCoin => field ??= Counter.Object.Find("img-coin")!;

    /// <param name="afterwards">Runs when the popup has closed.</param>
    public static void Show(SkuData product, Action? afterwards) => OpenOverCounter(afterwards).Celebrate(product);

    /// <summary>Grants the coins of a rewarded video now, and shows them a moment later.</summary>
    public static void GrantFreeCoins(Component opener, int coins, Action? afterwards)
    {
        UserProfile.AddCurrency(coins, GoldType.Free, shownAfter: 2 * FreeCoinsDelay);
        opener.Later(FreeCoinsDelay, () => OpenOverCounter(afterwards).CelebrateFreeCoins(coins));
    }

    public void OnWindowClosed() => _afterwards?.Invoke();

    /// <summary>The counter covers that of the window below, in either layout.</summary>
    public void Tick()
    {
        if (_coinBelow.Live() is { } below)
            Counter.Object.Position += (below.Position - CounterCoin.Position) with { Z = 0 };
    }

    internal void Celebrate(SkuData product)
    {
        bool isRemoveAds = product.sku == InAppDataManager.RemoveAdsId;
        int coins = isRemoveAds ? UserProfile.CoinsForAdRemoval : product.ValueOf(PurchaseRewards.Coin);
        Product.Show(product with { rewardtext = coins });
        PracticeNote.Object.Active = InAppDataManager.IsPractice;
        Start(RewardAnimation(isRemoveAds ? UsualStart : ProductStart, ProductView.ItemsOf(product), coins, gap: isRemoveAds ? 0.05f : 0.1f));
    }

    private static PurchaseSuccess OpenOverCounter(Action? afterwards)
    {
        var coinBelow = StackManager.instance.GameWindowStack.Select(static window => window.GetBelow<GameCurrency>()).LastOrDefault(static counter => counter is not null);
        var popup = StackManager.instance.SpawnUIScreen("PurchaseSuccess")!.Get<PurchaseSuccess>()!;
        (popup._afterwards, popup._coinBelow) = (afterwards, coinBelow?.Object.Find("img-coin"));
        FirebaseController.analytics.LogScreenName(ScreenName.purchase_success);
        return popup;
    }

    private void CelebrateFreeCoins(int coins)
    {
        txtHeader.setTextWithID("txt_congratulations");
        txtButtonText.setTextWithID("txt_great");
        Product.Picture!.PictureName = "shop/coins_1";
        Product.Coins!.setTextWithID(coins == 1 ? "txtYouGotFreeCoins1" : "txtYouGotFreeCoins", new TextFormation("###", coins));
        PracticeNote.Object.Active = false;
        Start(RewardAnimation(UsualStart, [], coins, gap: 0.1f));
    }

    private IEnumerator<Wait> RewardAnimation(float start, IEnumerable<RewardDetails> items, int coins, float gap)
    {
        Counter.Enabled = false;
        int balance = Math.Max(0, UserProfile.CurrencyBalance - coins);
        Counter.txtCurrency!.Text = GameCurrency.Format(balance);
        yield return Wait.Seconds(start);
        Object.PlaySound("shakeSound");
        Picture.ShakeAngle(9, ShakeSeconds, vibrations: 18, fadesOut: false);
        yield return Wait.Seconds(ShakeSeconds);

        Object.PlaySound("rewardSound");
        Picture.PunchScale(new(0.3f, 0.3f, 0), 0.6f, vibrations: 5);
        girlCharacter.Play("Girl_Extreme_Happy");
        girlCharacter.Completed += _ => girlCharacter.Play("Girl_Present", loops: true);
        Stars.Active = true;
        RewardDetails[] icons = [.. items.Where(static item => item.Id != GameRewardType.InfiniteLife)];
        yield return Start(icons.Any(static item => item.Id != GameRewardType.Coin) ? FlyBundle(icons, balance + coins) : FlyCoins(balance, coins, gap));
        for (int chime = 0; chime < Chimes; chime++)
        {
            Object.PlaySound("coinCollectSound");
            yield return Wait.Seconds(ChimeGap);
        }
        yield return Wait.Seconds(2 * gap);
        Counter.Enabled = true;
    }

    /// <summary>One icon for each item, one after the other.</summary>
    private IEnumerator<Wait> FlyBundle(RewardDetails[] items, int newBalance)
    {
        foreach (var item in items)
        {
            var icon = RewardIcon.Make(Object, item).Object;
            icon.Position = Picture.Position;
            icon.ArcTo(CounterCoin.Position + Vector3.UnitY, FlightSeconds).OnEnd(() => icon.Destroy());
            yield return Wait.Seconds(FlightSeconds);
            if (item.Id == GameRewardType.Coin)
                Count(newBalance);
        }
    }

    private IEnumerator<Wait> FlyCoins(int balance, int coins, float gap)
    {
        for (int coin = 1; coin <= FlyingCoins && coins > 0; coin++)
        {
            int shown = balance + coin * (coins / (FlyingCoins + 1));
            RewardFlights.Coin(Object, Picture.Position, CounterCoin.Position, FlightSeconds);
            Later(FlightSeconds, () => Count(shown));
            yield return Wait.Seconds(gap);
        }
        yield return Wait.Seconds(FlightSeconds - FlyingCoins * gap);
    }

    private void Count(int balance)
    {
        Counter.txtCurrency!.Text = GameCurrency.Format(balance);
        Counter.txtCurrency.Bump();
    }
}
