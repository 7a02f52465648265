using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>Logs in, and leads to the sign-up and to the password mail.</summary>
public sealed class PelLoginScreen : AccountForm
{
    public TextField EmailText { get; set; } = null!;

    public TextField PasswordText { get; set; } = null!;

    protected override bool IsComplete => IsAddress(Typed(EmailText)) && HoldsPassword(PasswordText);

    protected override bool TakesLateAnswer => false;

    [Bound]
    public void OnSignUpPressed() => Answer(() => GiveWayTo(nameof(PelSignupScreen)), LeaveDelay);

    [Bound]
    public void OnForgotPasswordPressed() => Answer(static () => Open(nameof(PelForgotPasswordScreen)), LeaveDelay);

    protected override void Request(Action<UserCustomLoginResponse> then)
        => AccountManager.instance.GetUserDataWithEmail(Typed(EmailText), Typed(PasswordText), () => IsBusy, then);

    protected override void OnAnswer(UserCustomLoginResponse response)
    {
        if (response == UserCustomLoginResponse.RequestSuccessfullyDone)
            Close();
        else if (response == UserCustomLoginResponse.VerificationNotDone)
            AskToVerify(Typed(EmailText));
        else
            base.OnAnswer(response);
    }
}
