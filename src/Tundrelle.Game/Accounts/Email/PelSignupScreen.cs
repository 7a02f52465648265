using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>Creates an account for the device's progress.</summary>
public sealed class PelSignupScreen : AccountForm
{
    public TextField EmailText { get; set; } = null!;

    public TextField PasswordText { get; set; } = null!;

    public TextField ConfirmPasswordText { get; set; } = null!;

    protected override bool IsComplete => IsAddress(Typed(EmailText)) && HoldsPassword(PasswordText) && HoldsPassword(ConfirmPasswordText);

    protected override bool TakesLateAnswer => false;

    protected override void Send()
    {
        if (Typed(PasswordText) == Typed(ConfirmPasswordText))
            base.Send();
        else
            OnAnswer(UserCustomLoginResponse.WrongPassword);
    }

    protected override void Request(Action<UserCustomLoginResponse> then) => Accounts.SignUp(Typed(EmailText), Typed(PasswordText), then);
}
