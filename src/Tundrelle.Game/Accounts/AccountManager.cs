using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Accounts;

/// <summary>Which e-mail account is logged in on this device.</summary>
public sealed class AccountManager
{
    /// <summary>The preference with the account that the device's progress belongs to. It outlasts a logout.</summary>
    private const string OwnerKey = "PreviousEmailId";

    public static AccountManager instance => World.Current.Shared<AccountManager>();

    public static bool IsLoggedIn => UserProfile.UserEmailId != UserProfile.NoEmail;

    /// <summary>The player has logged in or out.</summary>
    public event Action? Changed;

    /// <summary>Null while the game offers no e-mail accounts.</summary>
    public IAccounts? Service { get; set; }

    /// <summary>Logs in and fetches the account's progress. A guest's levels join the account; another account's are uploaded and leave the device.</summary>
    /// <param name="isAwaited">False once the player has been told of a time-out: the account is then not entered.</param>
    public void GetUserDataWithEmail(string emailId, string password, Func<bool> isAwaited, Action<UserCustomLoginResponse> then)
        => Service!.LogIn(emailId, password, (response, playerId) =>
        {
            string owner = World.Current.Preferences.GetString(OwnerKey, emailId);
            if (response != UserCustomLoginResponse.RequestSuccessfullyDone)
                then(response);
            else if (owner == emailId || playerId == UserProfile.uniqueId)
                Enter(emailId, playerId, isAnotherUser: false, isAwaited, then);
            else
                ReplaceAccount(emailId, playerId, isAwaited, then);
        });

    /// <summary>Logs out. The device keeps its progress.</summary>
    public void PelLogout() => StoreAddress(UserProfile.NoEmail);

    private void ReplaceAccount(string emailId, string playerId, Func<bool> isAwaited, Action<UserCustomLoginResponse> then)
        => DataBaseManager.instance.UpdateUserProfileData(callback: upload =>
        {
            if (upload == RequestStatus.Success)
                Enter(emailId, playerId, isAnotherUser: true, isAwaited, then);
            else
                then(UserCustomLoginResponse.ConnectionError);
        });

    private void Enter(string emailId, string playerId, bool isAnotherUser, Func<bool> isAwaited, Action<UserCustomLoginResponse> then)
    {
        if (!isAwaited())
            return;
        World.Current.Preferences.SetString(OwnerKey, emailId);
        StoreAddress(emailId);
        then(UserCustomLoginResponse.RequestSuccessfullyDone);
        DataBaseManager.instance.EnableCommonSync(ShouldCallDisableLoading: true, UserProfile.DefaultThresoldTime);
        DataBaseManager.instance.ChangeAccount(playerId, isAnotherUser);
    }

    private void StoreAddress(string address)
    {
        World.Current.Preferences.SetString(StoredKeys.UserEmailId, UserProfile.UserEmailId = address);
        Changed?.Invoke();
    }
}
