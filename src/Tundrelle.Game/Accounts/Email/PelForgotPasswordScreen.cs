using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>Asks for the password-reset mail.</summary>
public sealed class PelForgotPasswordScreen : AccountForm
{
    public TextField EmailText { get; set; } = null!;

    protected override bool IsComplete => IsAddress(Typed(EmailText));

    protected override void Request(Action<UserCustomLoginResponse> then) => Accounts.Forgot(Typed(EmailText), then);

    protected override void OnAnswer(UserCustomLoginResponse response)
    {
        if (response != UserCustomLoginResponse.VerificationNotDone)
        {
            base.OnAnswer(response);
            return;
        }
        Close();
        AskToVerify(Typed(EmailText));
    }
}
