using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Records;

/// <summary>The demo's stand-in for a mail: it says that none was sent, and does what the mail's link would do.</summary>
public sealed class OutboxSheet : Sheet
{
    private const string Template = "Screens/OutboxSheet";

    public Label Address { get; set; } = null!;

    public SceneObject Verification { get; set; } = null!;

    public SceneObject PasswordMail { get; set; } = null!;

    public TextField PasswordText { get; set; } = null!;

    public Button PasswordButton { get; set; } = null!;

    private string Password => PasswordText.Text.Trim();

    [Bound]
    public void OnValueChange() => Form.EnableSending(PasswordButton, Password.Length >= UserProfile.UserPasswordMinLength);

    internal static void ShowVerification(string email, Action<Action<UserCustomLoginResponse>> confirm)
        => Open<OutboxSheet>(Template, () => confirm(ReportFailure), static () => { }).Show(email, asksForPassword: false);

    internal static void ShowPasswordMail(string email, Action<string, Action<UserCustomLoginResponse>> setPassword)
    {
        OutboxSheet? sheet = null;
        sheet = Open<OutboxSheet>(Template, () => setPassword(sheet!.Password, ReportFailure), static () => { });
        sheet.Show(email, asksForPassword: true);
        sheet.PasswordText.Focus();
    }

    internal void Show(string email, bool asksForPassword)
    {
        Address.Text = Label.Literal(email);
        (Verification.Active, PasswordMail.Active) = (!asksForPassword, asksForPassword);
        OnValueChange();
    }

    private static void ReportFailure(UserCustomLoginResponse response)
    {
        if (response != UserCustomLoginResponse.RequestSuccessfullyDone)
            StackManager.instance.ShowConnectionError();
    }
}
