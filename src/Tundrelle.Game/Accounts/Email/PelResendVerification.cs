using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>Says that an address is not confirmed yet, and offers the verification mail again.</summary>
public sealed class PelResendVerification : AccountForm
{
    public Label txt_email { get; set; } = null!;

    /// <summary>Set by the opener.</summary>
    public string emailId { get; set; } = "";

    protected override bool IsComplete => true;

    protected override void OnFirstFrame() => txt_email.Text = Label.Literal(emailId);

    protected override void Request(Action<UserCustomLoginResponse> then) => Accounts.Resend(emailId, then);
}
