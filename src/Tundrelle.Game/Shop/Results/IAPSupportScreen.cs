using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Screens.Settings;
using Tundrelle.Game.Shop.Products;

namespace Tundrelle.Game.Shop.Results;

/// <summary>The form in which a player reports a problem with a purchase.</summary>
public sealed class IAPSupportScreen : SupportForm
{
    private const float SendDelay = 0.5f;

    public TextField EmailText { get; set; } = null!;

    public TextField MessageText { get; set; } = null!;

    public Button SendButton { get; set; } = null!;

    public ProductView Product { get; set; } = null!;

    protected override float TimeOutSeconds => UserProfile.DefaultThresoldTime;

    private string Email => EmailText.Text.Trim();

    private string Message => MessageText.Text.ReplaceLineEndings(" ");

    /// <summary>Shows the product concerned, and begins the message with its id and the last order.</summary>
    public void Show(SkuData skuData)
    {
        Product.Show(skuData);
        MessageText.Text = $"OrderId: {InAppDataManager.instance.OrderReceiptId}\nSku: {skuData.sku}";
    }

    [Bound]
    public void OnValueChange() => EnableSending(SendButton, IsEmail(Email) && Message.Length > 0);

    [Bound]
    public void OnClosePressed() => Answer(Close, 0);

    [Bound]
    public void OnSendPressed() => Answer(Send, SendDelay);

    protected override void OnFirstFrame()
    {
        OnValueChange();
        EmailText.Focus();
    }

    private void Send()
    {
        if (RequireInternet() && IsEmail(Email))
            SendQuery(Email, "IAP Support", Message);
    }
}
