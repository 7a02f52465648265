using System.Text.RegularExpressions;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ui.Forms;

/// <summary>A window that sends what the player typed. It stays open, with its text, until the request has succeeded.</summary>
public abstract class Form : Popup, INavigationController
{
    /// <summary>A single character before the at sign must be a letter. A "+" and a numeric domain are refused.</summary>
    public const string MatchEmailPattern = "^" + EmailLocalPart + @"@([a-zA-Z0-9]+[\w-]+\.)+[a-zA-Z][a-zA-Z0-9-]{1,23}$";

    protected const string EmailLocalPart = @"(([\w-]+\.)+[\w-]+|[a-zA-Z]|[\w-]{2,})";

    /// <summary>With backtracking the pattern takes exponential time on long dotted input.</summary>
    private static readonly Lazy<Regex> s_email = new(static () => new Regex(MatchEmailPattern, RegexOptions.NonBacktracking));

    private object? _pending;

    /// <summary>Covers the form while a request is under way.</summary>
    public SceneObject? busyOverlay { get => field.Live(); set; }

    public bool IsBusy => _pending is not null;

    protected virtual float TimeOutSeconds => 15;

    public static bool IsEmail(string? text) => text?.Contains('@') == true && s_email.Value.IsMatch(text);

    /// <param name="send">Made of Parts/Forms/SendButton, which has a grey face.</param>
    /// <param name="isEnabled">Takes the grey face off.</param>
    public static void EnableSending(Button send, bool isEnabled)
    {
        send.IsInteractable = isEnabled;
        send.Object.FindBelow("grey")!.Active = !isEnabled;
    }

    public virtual bool OnBackButton() => !IsBusy;

    /// <summary>Runs one request at a time. An answer after the time-out is ignored.</summary>
    /// <param name="request">Sends, and reports whether it succeeded.</param>
    /// <param name="sent">Runs after a success.</param>
    protected void Submit(Action<Action<bool>> request, Action sent)
    {
        if (IsBusy)
            return;
        object ticket = _pending = new object();
        busyOverlay?.Active = true;
        Later(TimeOutSeconds, () => Finish(false));
        request(Finish);

        void Finish(bool hasSucceeded)
        {
            if (IsDestroyed || _pending != ticket)
                return;
            _pending = null;
            busyOverlay?.Active = false;
            if (hasSucceeded)
                sent();
            else
                OnFailed();
        }
    }

    protected virtual void OnFailed()
    {
        if (World.Web.IsRefused)
            StackManager.instance.ShowConnectionError();
        else
            StackManager.instance.ShowMessage("txt_error", "txt_form_unsent");
    }
}
