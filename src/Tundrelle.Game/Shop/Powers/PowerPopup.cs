using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Shop.Windows;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Powers;

/// <summary>A popup that sells one power for coins. With too few coins it hands over to the shop, which reopens it.</summary>
public abstract class PowerPopup : ShopPopup
{
    private const float TapPause = 0.5f;
    private const float CloseDelay = 0.3f;

    public int Power_Id { get; set; }

    public Image Picture { get; set; } = null!;

    public Label Title { get; set; } = null!;

    public Label Description { get; set; } = null!;

    /// <summary>The parent of the <see cref="PowerOption"/>s, the smallest first.</summary>
    public SceneObject PowerContainer { get; set; } = null!;

    protected abstract IReadOnlyList<gameplayPowerDetails> Options { get; }

    public static void Open([NamesContent(ContentKind.Template, StackManager.Folder)] string window, int powerId)
        => StackManager.instance.SpawnUIScreen(window)!.Get<PowerPopup>()!.Power_Id = powerId;

    [Bound]
    public void OnBuyButtonClick()
    {
        if (!InputController.canInput || UserProfile.instance is not { } profile || World.Pointer.Clicked?.Object.GetAbove<PowerOption>()?.Offer is not { } offer)
            return;
        InputController.instance.DisableInputForDelay(TapPause);
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        if (!Pay(offer.CoinValue))
        {
            OpenShop();
            return;
        }
        profile.AddPowers(Power_Id, offer.PowerCount, PowerSetOperation.PurchasedByCoin);
        profile.UpdateLevelField(UpdatedLevelDataField.TotalCoinsSpend, offer.CoinValue);
        OnBought(offer);
        Later(CloseDelay, Close);
    }

    /// <returns>False, with nothing taken, when the player has too few coins.</returns>
    protected abstract bool Pay(int coins);

    protected virtual void OnBought(gameplayPowerDetails offer) { }

    protected override void OnFirstFrame()
    {
        Picture.PictureName = $"powers/power-{Power_Id}";
        foreach (var (option, offer) in PowerContainer.GetAllBelow<PowerOption>().Zip(Options))
            option.Show(offer, Picture.PictureName);
        if (PowerPrices.TextsOf(Power_Id) is var (title, description))
        {
            Title.setTextWithID(title);
            Description.setTextWithID(description);
        }
    }

    private void OpenShop()
    {
        int id = Power_Id;
        StackManager.instance.PopScreeen();
        StackManager.instance.OpenShopScreen(ShopOpener.Power(id, () =>
        {
            if (UserProfile.instance?.HasPurchasedPowerBundle != true)
                Open(PowerId.IsBooster(id) ? "PowerPurchase" : "PowerPurchase_Gameplay", id);
        }));
        Object.Destroy();
    }
}
