using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Shop.Sales;

/// <summary>A game with a clock that the test sets, in which only sales open popups on the map.</summary>
internal sealed class SalesGame
{
    public SalesGame(int furthest, IStore? store = null, DateTime? localNow = null)
    {
        Now = localNow ?? new(2026, 2, 2);
        Screen = new(store, level: 1, clock: () => Now.ToUniversalTime());
        MapEvents.Current.PopupSources.RemoveAll(static source => !source.Method.DeclaringType!.FullName!.Contains("Sales", StringComparison.Ordinal));
        MapLoop.Unlock(furthest);
        Assert.True(World.RunUntil(static () => StorePurchaseManager.Instance.IsInitialized));
    }

    public DateTime Now { get; set; }

    public LevelScreen Screen { get; }

    public World World => Screen.World;

    /// <summary>Grants a product without the store.</summary>
    public static void Own(string product)
    {
        UserProfile.instance!.UpdateTotalInAppCount();
        UserProfile.instance.ProcessInAppReward(InAppDataManager.instance.GetSkuDataForKey(InAppDataManager.IdOf(product))!);
    }

    public static bool MapShows(string button) => EpisodeScreenManager.instance!.Object.FindBelow(button)?.Active == true;

    /// <summary>Returns the name of the top window after the entry.</summary>
    public string EnterMap()
    {
        if (LevelScreen.Top == EpisodeScreenManager.ScreenName)
            EpisodeScreenManager.instance!.RestartEntry();
        else
            MapLoop.LeaveLevel();
        World.Run(5);
        return LevelScreen.Top;
    }

    /// <summary>Returns the name of the top window.</summary>
    public string OpenShop()
    {
        StackManager.instance.OpenShopScreen(ShopOpener.Map);
        World.Run(2);
        return LevelScreen.Top;
    }

    public void WinLevel()
    {
        EnterMap();
        Screen.Play(1);
        LevelScreen.Win();
        Screen.WaitFor("LevelComplete");
    }

    public void Close()
    {
        Screen.Press("btn-close");
        World.Run(1);
    }

    public void Buy()
    {
        Screen.Press("btn-buy");
        Screen.Click("btn-get");
        Screen.WaitFor("PurchaseSuccess");
        Screen.Press("btn-ok");
        World.Run(1);
    }

    /// <summary>Leaves the window while the clock moves.</summary>
    public void StayAway(TimeSpan time)
    {
        World.SetFocus(false);
        Now += time;
        World.SetFocus(true);
        World.Run(1.5);
    }
}
