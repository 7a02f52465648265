using System.Text.RegularExpressions;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>A popup with one request to <see cref="IAccounts"/>. A success replaces the form with its success content.</summary>
public abstract class AccountForm : Form
{
    protected const float RequestDelay = 0.4f, LeaveDelay = 0.5f;

    private const string Octet = "([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])";

    private static readonly Lazy<Regex> s_numericAddress = new(static () => new($@"^{EmailLocalPart}@({Octet}\.){{3}}{Octet}$", RegexOptions.NonBacktracking));

    public Button ActionButton { get; set; } = null!;

    public Label? txt_result { get; set; }

    public SceneObject? MainContent { get; set; }

    public SceneObject? SuccessContent { get; set; }

    protected static IAccounts Accounts => AccountManager.instance.Service!;

    /// <summary>The fields allow the request.</summary>
    protected abstract bool IsComplete { get; }

    /// <summary>Whether an answer that comes after the time-out is still shown.</summary>
    protected virtual bool TakesLateAnswer => true;

    /// <summary>Unlike the support's forms, accounts also take an IPv4 address as the domain.</summary>
    public static bool IsAddress(string text) => IsEmail(text) || text.Contains('@') && s_numericAddress.Value.IsMatch(text);

    [Bound]
    public void OnValueChange()
    {
        txt_result?.Text = "";
        EnableSending(ActionButton, IsComplete);
    }

    /// <summary>The action button, or Enter in a field.</summary>
    [Bound]
    public void OnSendPressed()
    {
        if (IsComplete && !IsBusy)
            Answer(Send, RequestDelay);
    }

    [Bound]
    public void OnClosePressed() => Answer(Close, LeaveDelay);

    protected static string Typed(TextField field) => field.Text.Trim();

    protected static bool HoldsPassword(TextField field) => Typed(field).Length >= UserProfile.UserPasswordMinLength;

    protected static void AskToVerify(string email) => Open(nameof(PelResendVerification))?.Get<PelResendVerification>()?.emailId = email;

    protected abstract void Request(Action<UserCustomLoginResponse> then);

    protected override void OnFirstFrame()
    {
        OnValueChange();
        Object.GetBelow<TextField>()?.Focus();
    }

    protected virtual void Send()
    {
        // The fields take keys during the button's delay.
        if (!IsComplete || !RequireInternet())
            return;
        txt_result?.Text = "";
        bool isInTime = false;
        Submit(finish => Request(response =>
        {
            finish(true);
            if (!IsDestroyed && (isInTime || TakesLateAnswer))
                OnAnswer(response);
        }), () => isInTime = true);
    }

    protected virtual void OnAnswer(UserCustomLoginResponse response)
    {
        switch (response)
        {
            case UserCustomLoginResponse.RequestSuccessfullyDone:
                MainContent?.Active = false;
                SuccessContent?.Active = true;
                break;
            case UserCustomLoginResponse.UserNotExists:
                txt_result?.setTextWithID("txt_usernotexists");
                break;
            case UserCustomLoginResponse.UserExists:
                txt_result?.setTextWithID("txt_userexists");
                break;
            case UserCustomLoginResponse.WrongPassword:
                txt_result?.setTextWithID("txt_wrongpassword");
                break;
            default:
                OnFailed();
                break;
        }
    }

    protected override void OnFailed() => StackManager.instance.ShowConnectionError();
}
