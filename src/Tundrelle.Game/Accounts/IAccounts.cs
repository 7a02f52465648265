namespace Tundrelle.Game.Accounts;

public enum UserCustomLoginResponse
{
    RequestSuccessfullyDone = 0,
    UserNotExists = 1,
    UserExists = 2,
    VerificationNotDone = 3,
    WrongPassword = 4,
    ConnectionError = 5,
}

/// <summary>Keeps e-mail accounts and checks their passwords. Every request is answered exactly once, in a later step.</summary>
public interface IAccounts
{
    /// <summary>Creates an unconfirmed account for the device's player, and has the verification mail sent.</summary>
    void SignUp(string email, string password, Action<UserCustomLoginResponse> then);

    /// <param name="then">After a success it also gets the player id of the account.</param>
    void LogIn(string email, string password, Action<UserCustomLoginResponse, string> then);

    /// <summary>Has the verification mail sent again.</summary>
    void Resend(string email, Action<UserCustomLoginResponse> then);

    /// <summary>Has a mail sent with which the owner of a confirmed account sets a new password.</summary>
    void Forgot(string email, Action<UserCustomLoginResponse> then);

    void ChangePassword(string email, string oldPassword, string newPassword, Action<UserCustomLoginResponse> then);
}
