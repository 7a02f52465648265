using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>The preference that is 1 once the cloud has checked a social login on this device.</summary>
    public const string HasLoggedInKey = "IsFirstTimeLoggedIn";

    private const int FirstLoginCoins = 15;

    /// <summary>
    /// The device goes on under another player id; running events belong to the former one and end here. True: it is another person's
    /// account, and the former levels are gone from the device. False: the levels join the account.
    /// </summary>
    public event Action<bool>? OnUserChanged;

    /// <summary>The id before the latest <see cref="OnUserChanged"/>.</summary>
    public string FormerPlayerId { get; private set; } = "";

    /// <summary>Goes on as another player and fetches their progress.</summary>
    /// <param name="isAnotherUser">The device's progress belongs to another account: it stays there and is not merged into this one.</param>
    public void ChangeAccount(string playerId, bool isAnotherUser)
    {
        if (IsOn && playerId != Link.PlayerId)
            BecomePlayer(playerId, isAnotherUser);
        Link.MarkAccount();
        GetUserProfileData(playerId);
    }

    /// <summary>
    /// Finds the player who belongs to a social account, and goes on as that one. An account without a profile takes over a guest's
    /// progress, or begins anew when the device's progress is another social account's. From a logged-out e-mail account it gets
    /// a copy, and that account keeps its own.
    /// </summary>
    /// <param name="then">Told whether the check was carried out; if not, nothing has changed.</param>
    public void CheckIfUserProfileExist(string meId, Action<bool> then)
    {
        bool isAnotherUser = UserProfile.previousFacebookId is not SocialAccount.NoId and var previous && previous != meId;
        if (!isAnotherUser)
        {
            FindPlayer(meId, isAnotherUser, then);
            return;
        }

        // The former account's levels leave the device only when the server has them.
        UpdateUserProfileData(callback: status =>
        {
            if (status == RequestStatus.Success)
                FindPlayer(meId, isAnotherUser, then);
            else
                then(false);
        });
    }

    /// <summary>Of several profiles under one social id, the one with the highest level and then the most coins counts.</summary>
    private static Row? BestProfileOf(CloudCall call, string socialId) => call.Tables.Query(Schema.Profiles, new(socialId, ByIndex: true)).Value
        .OrderByDescending(static row => (row.Int(ProfileRow.LastUnlockedLevel), row.Int("Gold"))).FirstOrDefault();

    private void FindPlayer(string meId, bool isAnotherUser, Action<bool> then)
    {
        var identity = Link.BackEnd.Identity;
        bool isOthersProfile = isAnotherUser
            || Link.IsAccount && UserProfile.previousFacebookId == SocialAccount.NoId && UserProfile.UserEmailId == UserProfile.NoEmail;
        Ask<(string Id, bool IsKnown)>(call => BestProfileOf(call, meId) is { } row
            ? (row.Text("Unique_Id"), true)
            : (isOthersProfile ? identity.NewId().Value : call.PlayerId, false), player =>
        {
            if (player.IsDone)
            {
                if (!player.Value.IsKnown && !isAnotherUser && Preferences.GetInt(HasLoggedInKey) == 0)
                    UserProfile.AddCurrency(FirstLoginCoins, GoldType.Free);
                Preferences.SetInt(HasLoggedInKey, 1);
                UserProfile.previousFacebookId = meId;
                ChangeAccount(player.Value.Id, isAnotherUser);
            }
            then(player.IsDone);
        });
    }

    private void BecomePlayer(string playerId, bool isAnotherUser)
    {
        FormerPlayerId = Link.PlayerId;
        Link.KeepIds(isSamePerson: !isAnotherUser);
        Progress.ChangeAccount(playerId);
        if (isAnotherUser)
        {
            int balance = UserProfile.CurrencyBalance;
            _profile!.ForgetProgress(FormerPlayerId);
            BoughtCoins.ChangePlayer(FormerPlayerId, playerId, surplus: balance - UserProfile.CurrencyBalance);
        }
        else
        {
            BoughtCoins.Join(playerId);
        }
        _profile!.TakeUpThemes(playerId);
        _profile.TakeUpPowers(playerId, isAnotherUser);
        _profile.TakeUpBoxes(playerId);
        string? former = isAnotherUser ? FormerPlayerId : null;
        _profile.ChangeLives(former, playerId);
        _profile.ChangeLook(former, playerId);
        OnUserChanged?.Invoke(isAnotherUser);
    }
}
