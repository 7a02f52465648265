using Tundrelle.Game.Social.Network;

namespace Tundrelle.Game.Social;

public sealed partial class FacebookManager
{
    private bool _isReadingInbox;

    /// <summary>The inbox was read, or a request has left it.</summary>
    public event Action? OnApprequestListReceived;

    /// <summary>The inbox, with at most one request of each kind from each sender.</summary>
    public List<AppRequestsData> lstAppRequestsData { get; } = [];

    private GameDataManager Log => field ??= new();

    /// <summary>Whether more than a day has passed since the last life for this friend.</summary>
    public bool canSendLife(string friendId) => friendId != MeId && !Log.WasSentLifeRecently(MeId, friendId);

    /// <summary>Reads the inbox. Offline, logged out or during another read it announces the present list at once.</summary>
    public void GetAppRequestData()
    {
        if (!isUserLoggedIn() || _isReadingInbox)
        {
            OnApprequestListReceived?.Invoke();
            return;
        }
        _isReadingInbox = true;
        Read("/me/apprequests", answer =>
        {
            _isReadingInbox = false;
            GraphJson.Requests(answer.Text).ForEach(ListOrDelete);
            OnApprequestListReceived?.Invoke();
        });
    }

    /// <summary>Sends one request to some friends.</summary>
    /// <param name="completionHandler">Gets those whom it reached: nobody after a failure.</param>
    /// <param name="isAnswer">A life that a friend asked for does not count as their life of the day.</param>
    public void SendAppRequest(RequestKind kind, IReadOnlyList<string> to, Action<IReadOnlyList<string>> completionHandler, bool isAnswer = false)
    {
        if (Session is not { } session)
        {
            completionHandler([]);
            return;
        }
        string sender = MeId;
        session.SendRequest(kind.Title, Person.FirstWordOf(MeName) + kind.Message, kind.Data, to, sent =>
        {
            if (sent is not null && kind == RequestKind.SendLife && !isAnswer)
                Log.NoteLives(sender, sent.Recipients);
            completionHandler(sent?.Recipients ?? []);
        });
    }

    /// <summary>Takes handled requests out of the inbox for good, even if the network fails to delete them.</summary>
    public void DeleteAppRequests(IReadOnlyList<AppRequestsData> requests)
    {
        Log.NoteHandled(requests.Select(static request => request.request_id));
        foreach (var request in requests)
        {
            lstAppRequestsData.Remove(request);
            DeleteOnServer(request);
        }
        OnApprequestListReceived?.Invoke();
    }

    private void ListOrDelete(AppRequestsData request)
    {
        var listed = lstAppRequestsData.Find(other => other.sender_uid == request.sender_uid && other.data == request.data);
        if (listed?.request_id == request.request_id)
            return;
        if (listed is not null || request.Is(RequestKind.Invite) || Log.WasHandled(request.request_id))
            DeleteOnServer(request);
        else
            lstAppRequestsData.Add(request);
    }

    private void DeleteOnServer(AppRequestsData request) => Session?.Graph(GraphMethod.Delete, request.request_id, static _ => { });
}
