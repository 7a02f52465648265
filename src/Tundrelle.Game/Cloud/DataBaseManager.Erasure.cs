using System.Globalization;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

/// <summary>What the cloud knows of the current player's erasure.</summary>
public enum ErasureStanding
{
    /// <summary>The cloud did not answer, or has no record of a request by this player.</summary>
    Unknown,
    Requested,

    /// <summary>Perhaps on another device.</summary>
    Cancelled,
}

public sealed partial class DataBaseManager
{
    private const string GameName = "Tundrelle";
    private const string ErasureStatus = StoredKeys.DeleteRequestStatus, ErasureDeadline = StoredKeys.DeleteRequestTimestamp, NoDeadline = "NA";

    /// <summary>Rows deleted in one piece of work, so that it ends well within the time limit.</summary>
    private const int RowsErasedAtOnce = 25;

    /// <summary>Rows read in one piece of work.</summary>
    private const int RowsReadAtOnce = 250;

    /// <summary>Records an erasure request in the operator's table and in the profile row, where the player's other devices find it.</summary>
    public void UpdateDeleteReqData_DeleteTable(DateTime deadline, Action<RequestStatus> callback) => WriteErasure(call =>
    {
        var request = new Row { ["GameName"] = GameName, ["Delete_Time"] = deadline.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) };
        var written = call.Tables.Put(Schema.ErasureRequests, Schema.ErasureRequests.Key(call.PlayerId).With(request));
        if (written.IsDone)
            MarkProfile(call, 1, deadline.ToUnixSeconds().ToString(CultureInfo.InvariantCulture));
        return written;
    }, callback);

    /// <summary>Withdraws the request. It succeeds only with both rows changed, or the next sync would bring the deadline back.</summary>
    public void DeleteRecordFrom_DeleteReqTable(Action<RequestStatus> callback) => WriteErasure(call =>
    {
        _ = MarkProfile(call, 0, NoDeadline).WasAccepted;
        return call.Tables.Delete(Schema.ErasureRequests, Schema.ErasureRequests.Key(call.PlayerId));
    }, callback);

    /// <summary>Works before <see cref="Begin"/>.</summary>
    public void AskErasureStanding(Action<ErasureStanding> then)
    {
        if (!Constants.AWSSync)
        {
            Link.Post(() => then(ErasureStanding.Unknown));
            return;
        }
        Link.AskForErasure<ErasureStanding>(static call => StandingOf(call), answer => then(answer.IsDone ? answer.Value : ErasureStanding.Unknown));
    }

    /// <summary>
    /// Ends all other traffic for good, and deletes the player's rows on a remote back end. It stops at the first failure, which leaves
    /// the request to the operator.
    /// </summary>
    /// <param name="standing">Remote rows go only with a request that the cloud has confirmed.</param>
    public void ErasePlayer(ErasureStanding standing, Action then)
    {
        Link.Close();
        string[] ids = standing == ErasureStanding.Requested && Link.BackEnd.IsRemote ? CloudLink.IdsOfPlayer(Preferences, Link.BackEnd.Name) : [];
        EraseRows(new(PlayerRows.Queries(ids)), then);
    }

    private static ErasureStanding StandingOf(CloudCall call)
    {
        if (call.Tables.Get(Schema.ErasureRequests, Schema.ErasureRequests.Key(call.PlayerId)).Value is not null)
            return ErasureStanding.Requested;
        return call.Tables.Get(Schema.Profiles, call.ProfileKey).Value?.Text(ErasureDeadline) == NoDeadline ? ErasureStanding.Cancelled : ErasureStanding.Unknown;
    }

    private static Answer<Row> MarkProfile(CloudCall call, int status, string deadline) => call.Tables.Update(
        Schema.Profiles, call.ProfileKey, new() { Set = new() { [ErasureStatus] = status, [ErasureDeadline] = deadline } },
        new Condition.Exists(ProfileRow.LastUnlockedLevel));

    private static void EraseRows(Queue<(Table Table, Query Query)> queries, Action then)
    {
        if (!queries.TryDequeue(out var next))
        {
            Link.Post(then);
            return;
        }
        Link.AskForErasure(call => call.Tables.Query(next.Table, next.Query with { Most = RowsReadAtOnce }), rows =>
        {
            if (!rows.IsDone)
            {
                then();
                return;
            }
            if (rows.Value.Count == RowsReadAtOnce)
                queries = new(queries.Prepend(next));
            Delete(new(rows.Value.Chunk(RowsErasedAtOnce)));
        });

        void Delete(Queue<Row[]> slices)
        {
            if (!slices.TryDequeue(out var slice))
            {
                EraseRows(queries, then);
                return;
            }
            Link.AskForErasure<bool>(call => slice.All(row => call.Tables.Delete(next.Table, next.Table.KeyOf(row)).WasAccepted), answer =>
            {
                if (answer.IsDone)
                    Delete(slices);
                else
                    then();
            });
        }
    }

    /// <summary>With sync switched off the request concerns the device alone.</summary>
    private void WriteErasure(Func<CloudCall, Answer<Done>> work, Action<RequestStatus> callback)
    {
        if (IsOn)
            Link.AskForErasure(work, answer => callback(answer.IsDone ? RequestStatus.Success : RequestStatus.Exception));
        else
            Link.Post(() => callback(Constants.AWSSync ? RequestStatus.Exception : RequestStatus.Success));
    }
}
