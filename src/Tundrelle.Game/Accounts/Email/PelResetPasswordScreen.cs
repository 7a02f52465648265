using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>Changes the password of the account that is logged in.</summary>
public sealed class PelResetPasswordScreen : AccountForm
{
    public TextField OldPasswordText { get; set; } = null!;

    public TextField PasswordText { get; set; } = null!;

    public TextField ConfirmPasswordText { get; set; } = null!;

    protected override bool IsComplete => HoldsPassword(OldPasswordText) && HoldsPassword(PasswordText) && Typed(PasswordText) == Typed(ConfirmPasswordText);

    protected override void Request(Action<UserCustomLoginResponse> then)
        => Accounts.ChangePassword(UserProfile.UserEmailId, Typed(OldPasswordText), Typed(PasswordText), then);
}
