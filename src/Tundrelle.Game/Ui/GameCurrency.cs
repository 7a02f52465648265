using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ui;

/// <summary>A coin counter. It follows the player's balance, after the delay that a change asks for.</summary>
public sealed class GameCurrency : Component
{
    public Label? txtCurrency { get; set; }

    /// <summary>Coins with a comma between the thousands, in every language.</summary>
    public static string Format(int coins) => coins.ToString("N0", CultureInfo.InvariantCulture);

    protected override void OnEnable()
    {
        UserProfile.OnCurrencyUpdated += OnCurrencyUpdated;
        txtCurrency?.Text = Format(UserProfile.CurrencyBalance);
    }

    protected override void OnDisable() => UserProfile.OnCurrencyUpdated -= OnCurrencyUpdated;

    private void OnCurrencyUpdated(int balance, float delay)
    {
        if (balance == 0 || delay <= 0)
            ShowBalance();
        else
            Later(delay, ShowBalance);
    }

    /// <summary>Reads the balance anew, so that a delayed update cannot overwrite a later change.</summary>
    private void ShowBalance()
    {
        string balance = Format(UserProfile.CurrencyBalance);
        if (txtCurrency is null || txtCurrency.Text == balance)
            return;
        txtCurrency.Text = balance;
        txtCurrency.Bump();
    }
}
