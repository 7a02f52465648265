using System.Runtime.InteropServices;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>The preference with a level-load condition that is still to be counted.</summary>
    private const string OfflineLevelCondition = "OfflineLevelCondition";

    /// <summary>False with the embedded back end, where nobody would read a message.</summary>
    public static bool HasSupport => Link.BackEnd.IsRemote;

    /// <summary>Stores a message to support. Fails offline and without <see cref="HasSupport"/>.</summary>
    public void InsertSupportData(string email, string message, string queryType, Action<RequestStatus>? callback)
    {
        if (!IsOnline || !HasSupport)
        {
            Link.Post(() => callback?.Invoke(RequestStatus.Exception));
            return;
        }
        Insert(Schema.Support, "RegisterDate", callback, ProfileRow.Coins().With(new()
        {
            ["Email"] = DataEncryptor.EncryptBase64(email),
            ["FB_Id"] = DataEncryptor.EncryptBase64(SocialAccount.MeId),
            ["UserName"] = DataEncryptor.EncryptBase64(_profile!.GetUserName(false)),
            ["Message"] = message,
            ["QueryType"] = queryType,
            ["OperatingSystem"] = RuntimeInformation.OSDescription,
            ["IsPaying"] = _profile.GetTotalInAppCount() > 1 ? "1" : "0",
        }));
    }

    /// <summary>Records that the player shared something.</summary>
    /// <param name="playingFriends">How many of the player's friends play the game.</param>
    public void InsertSharingData(string sharingFrom, string sharingTo, bool isRewardGiven, bool isShareDone, int playingFriends = 0)
    {
        if (!IsOnline)
            return;
        Insert(Schema.Sharing, "SharingDate", null, new()
        {
            ["SharingFrom"] = sharingFrom,
            ["SharingTo"] = sharingTo,
            ["IsRewardGiven"] = isRewardGiven ? 1 : 0,
            ["IsShareDone"] = isShareDone ? 1 : 0,
            ["PlayingFriends"] = playingFriends,
            ["PlayingDay"] = _profile!.GetPlayingDay(),
            ["IsPaying"] = _profile.GetTotalInAppCount() > 0 ? 1 : 0,
        });
    }

    /// <summary>Counts in the player's profile row that they took part in an event.</summary>
    /// <param name="tournamentType">The counter's name, such as "Gift_Tournament".</param>
    public void UpdateUserTournamentCount(string tournamentType) => Ask(call => call.Count(Schema.Profiles, call.ProfileKey, tournamentType));

    /// <summary>Counts the player for or against a condition that chooses another level file. The first count creates its row.</summary>
    public void UpdateLevelLoadConditionsTable(string condition, bool shouldUpdateAffectedUsers)
    {
        var change = new Change { Add = new() { ["AffectedUsers"] = shouldUpdateAffectedUsers ? 1 : 0, ["NonAffectedUsers"] = shouldUpdateAffectedUsers ? 0 : 1 } };
        Ask(call => call.Tables.Update(Schema.LevelLoadConditions, Schema.LevelLoadConditions.Key(condition), change), answer =>
        {
            if (answer.IsDone && Preferences.GetString(OfflineLevelCondition) == condition)
                Preferences.Delete(OfflineLevelCondition);
        });
    }

    /// <summary>Adds a row to a table that collects records, with the attributes that they all have.</summary>
    private void Insert(Table table, string dateAttribute, Action<RequestStatus>? callback, Row attributes)
    {
        const string Counter = "CloudRecordCount";
        string now = ServerTime.Write(World.Current.UtcNow);
        Preferences.AddInt(Counter, 1);
        string recordId = $"{now} #{Preferences.GetInt(Counter)}";
        var row = attributes.With(ProfileRow.Device(_profile!)).With(new()
        {
            [dateAttribute] = now,
            ["LastUnlockedLevel"] = UserProfile.lastUnlokedLevel,
            ["AdvertisingId"] = _profile!.GAID is { Length: > 0 } id ? id : "NA",
        });
        Write(call => call.Tables.Put(table, row.With(table.Key(call.PlayerId, recordId))), callback);
    }
}
