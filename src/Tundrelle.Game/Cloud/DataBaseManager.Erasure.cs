using System.Globalization;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    private const string GameName = "Tundrelle";
    private const string ErasureStatus = "delete_request_status", ErasureDeadline = "delete_request_timestamp", NoDeadline = "NA";

    /// <summary>Rows deleted in one piece of work, so that it ends well within the time limit.</summary>
    private const int RowsErasedAtOnce = 25;

    /// <summary>Records an erasure request in the operator's table and in the profile row, where the player's other devices find it.</summary>
    public void UpdateDeleteReqData_DeleteTable(DateTime deadline, Action<RequestStatus> callback) => WriteErasure(call =>
    {
        var request = new Row { ["GameName"] = GameName, ["Delete_Time"] = deadline.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) };
        var written = call.Tables.Put(Schema.ErasureRequests, Schema.ErasureRequests.Key(call.PlayerId).With(request));
        if (written.IsDone)
            SetGDPRCanecleDeleteFlow(call, 1, ((long)(deadline - DateTime.UnixEpoch).TotalSeconds).ToString(CultureInfo.InvariantCulture));
        return written;
    }, callback);

    /// <summary>Withdraws the request. It succeeds only with both rows changed, or the next sync would bring the deadline back.</summary>
    public void DeleteRecordFrom_DeleteReqTable(Action<RequestStatus> callback) => WriteErasure(call =>
    {
        _ = SetGDPRCanecleDeleteFlow(call, 0, NoDeadline).WasAccepted;
        return call.Tables.Delete(Schema.ErasureRequests, Schema.ErasureRequests.Key(call.PlayerId));
    }, callback);

    /// <summary>Whether the request was withdrawn, perhaps on another device; false when the cloud cannot tell. Works before <see cref="Begin"/>.</summary>
    public void AskIfErasureWasCancelled(Action<bool> then)
    {
        if (!Constants.AWSSync)
        {
            Link.Post(() => then(false));
            return;
        }
        Link.Ask<bool>(
            static call => call.Tables.Get(Schema.ErasureRequests, Schema.ErasureRequests.Key(call.PlayerId)).Value is null
                && call.Tables.Get(Schema.Profiles, call.ProfileKey).Value?.Text(ErasureDeadline) == NoDeadline,
            answer => then(answer is { IsDone: true, Value: true }));
    }

    /// <summary>
    /// Ends all other traffic for good, and deletes the player's rows on a remote back end. It stops at the first failure, which leaves
    /// the request to the operator.
    /// </summary>
    public void ErasePlayer(Action then)
    {
        Link.Close();
        string[] ids = Constants.AWSSync && Link.BackEnd.IsRemote ? CloudLink.IdsOfPlayer(Preferences, Link.BackEnd.Name) : [];
        EraseRows(new(PlayerRows.Queries(ids)), then);
    }

    private static Answer<Row> SetGDPRCanecleDeleteFlow(CloudCall call, int status, string deadline) => call.Tables.Update(
        Schema.Profiles, call.ProfileKey, new() { Set = new() { [ErasureStatus] = status, [ErasureDeadline] = deadline } },
        new Condition.Exists(ProfileRow.LastUnlockedLevel));

    private static void EraseRows(Queue<(Table Table, Query Query)> queries, Action then)
    {
        if (!queries.TryDequeue(out var next))
        {
            Link.Post(then);
            return;
        }
        Link.AskWhileClosed(call => call.Tables.Query(next.Table, next.Query), rows =>
        {
            if (rows.IsDone)
                Delete(new(rows.Value.Chunk(RowsErasedAtOnce)));
            else
                then();
        });

        void Delete(Queue<Row[]> slices)
        {
            if (!slices.TryDequeue(out var slice))
            {
                EraseRows(queries, then);
                return;
            }
            Link.AskWhileClosed<bool>(call => slice.All(row => call.Tables.Delete(next.Table, next.Table.KeyOf(row)).WasAccepted), answer =>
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
        if (Constants.AWSSync)
            Write(work, callback);
        else
            Link.Post(() => callback(RequestStatus.Success));
    }
}
