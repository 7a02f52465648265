using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Shop;

/// <summary>A game whose store has connected.</summary>
internal sealed class Shopper
{
    private readonly int _firstBalance;

    public Shopper(IBilling? store = null, IStore? folder = null, int level = 1)
    {
        Screen = new(folder, level, () =>
        {
            if (store is not null)
                StorePurchaseManager.Instance.Store = store;
        });
        Assert.True(World.RunUntil(static () => StorePurchaseManager.Instance.IsInitialized));
        World.Run(1.5);
        _firstBalance = UserProfile.CurrencyBalance;
        InAppDataManager.OnPurchaseCompleted += (id, isDone) => Answers.Add($"{id.Split('.')[^1]} {(isDone ? "done" : "failed")}");
    }

    public LevelScreen Screen { get; }

    public World World => Screen.World;

    public List<string> Answers { get; } = [];

    public int Gained => UserProfile.CurrencyBalance - _firstBalance;

    public static void Request(string name) => InAppDataManager.instance.PurchaseProduct(InAppDataManager.IdOf(name));

    /// <summary>Clicks the first button of that name inside an object.</summary>
    public void Click(string inside, string button)
    {
        World.Run(1.5);
        Screen.Click(World.Find(inside)!.FindBelow(button)!);
    }

    /// <summary>Confirms the practice store's sheet and closes the success popup.</summary>
    public void Confirm()
    {
        Screen.Click("btn-get");
        Screen.WaitForInput("PurchaseSuccess");
        Click("PurchaseSuccess", "btn-ok");
    }
}
