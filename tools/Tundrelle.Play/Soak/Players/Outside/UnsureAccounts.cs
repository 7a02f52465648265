using Tundrelle.Engine.Outside;
using Tundrelle.Game.Accounts;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>An account service that fails some requests.</summary>
internal sealed class UnsureAccounts(IAccounts accounts, InboxLine line, Trouble trouble) : IAccounts
{
    public void SignUp(string email, string password, Action<UserCustomLoginResponse> then)
        => Pass(then, () => accounts.SignUp(email, password, then));

    public void LogIn(string email, string password, Action<UserCustomLoginResponse, string> then)
        => Pass(refusal => then(refusal, ""), () => accounts.LogIn(email, password, then));

    public void Resend(string email, Action<UserCustomLoginResponse> then) => Pass(then, () => accounts.Resend(email, then));

    public void Forgot(string email, Action<UserCustomLoginResponse> then) => Pass(then, () => accounts.Forgot(email, then));

    public void ChangePassword(string email, string oldPassword, string newPassword, Action<UserCustomLoginResponse> then)
        => Pass(then, () => accounts.ChangePassword(email, oldPassword, newPassword, then));

    private void Pass(Action<UserCustomLoginResponse> refuse, Action request)
    {
        if (trouble.Hits(Port.Accounts))
            line.Post(() => refuse(UserCustomLoginResponse.ConnectionError));
        else
            request();
    }
}
