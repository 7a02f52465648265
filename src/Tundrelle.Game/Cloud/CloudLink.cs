using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

/// <summary>
/// A world's connection to its back end. It makes sure of the player's id, runs work on the ports where no frame waits for it, and
/// answers through the inbox: once, in request order and never inside the call. Work begins after the step's own saves, so that a kill
/// does not leave the cloud with half of what the device has lost.
/// </summary>
public sealed class CloudLink
{
    private const string CurrentIdKey = StoredKeys.UserUniqueId;

    /// <summary>The preference with the ids under which the player played as a guest, before joining their account.</summary>
    private const string GuestIdsKey = "GuestIds";

    /// <summary>The preference with the last id that a login gave or confirmed.</summary>
    private const string AccountIdKey = "AccountId";

    /// <summary>The preference with the last guest's id for which somebody has signed up.</summary>
    private const string SignedUpIdKey = "SignedUpId";

    /// <summary>The preference with the address that they gave.</summary>
    private const string SignedUpAddressKey = "SignedUpAddress";

    private const string Refusal = "the player has withdrawn the consent";

    private readonly World _world = World.Current;
    private readonly InboxLine _line;
    private int _accountChanges;
    private bool _hasWarned;
    private bool _isClosed;

    private sealed class Shared
    {
        public CloudLink? Link;
    }

    private CloudLink(BackEnd backEnd)
    {
        BackEnd = backEnd;
        _line = backEnd.IsRemote ? _world.Inbox.OpenWorkerLine(backEnd.TimeLimit) : _world.Inbox.OpenLine();
        StoreId(PlayerId);
    }

    /// <summary>The world's link; to the embedded back end unless <see cref="Use"/> chose another.</summary>
    public static CloudLink Current => World.Current.Shared<Shared>().Link ?? Use(EmbeddedBackEnd.Open(World.Current, World.Current.Inbox.Chance));

    public BackEnd BackEnd { get; }

    /// <summary>Empty until the back end has given an id.</summary>
    public string PlayerId => _world.Preferences.GetString(KeyForBackEnd(CurrentIdKey));

    /// <summary>Whether the tables can be asked. Always true with the embedded back end, network or not.</summary>
    public bool IsReachable => BackEnd.Tables.IsReachable;

    /// <summary>The player has withdrawn consent, so nothing may go to a remote back end.</summary>
    public bool IsRefused => BackEnd.IsRemote && _world.Web.IsRefused;

    /// <summary>The player was a guest before they joined their account.</summary>
    public bool HasGuestIds => _world.Preferences.GetString(KeyForBackEnd(GuestIdsKey)).Length > 0;

    /// <summary>The current id is an account's, and not a guest's.</summary>
    public bool IsAccount => PlayerId.Length > 0 && _world.Preferences.GetString(KeyForBackEnd(AccountIdKey)) == PlayerId;

    /// <summary>The address of the account that somebody has signed up for with the current id; else empty.</summary>
    public string SignedUpAddress => IsSignedUp ? _world.Preferences.GetString(KeyForBackEnd(SignedUpAddressKey)) : "";

    private bool IsSignedUp => PlayerId.Length > 0 && _world.Preferences.GetString(KeyForBackEnd(SignedUpIdKey)) == PlayerId;

    /// <summary>Chooses the current world's back end. Call it before the game begins.</summary>
    public static CloudLink Use(BackEnd backEnd) => World.Current.Shared<Shared>().Link = new(backEnd);

    /// <summary>The preference key of a value that the device keeps once for each back end.</summary>
    public string KeyForBackEnd(string key) => $"{key}_{BackEnd.Name}";

    /// <summary>Every id under which the device's player has rows on a back end.</summary>
    public static string[] IdsOfPlayer(Preferences preferences, string backEnd)
        => $"{preferences.GetString($"{GuestIdsKey}_{backEnd}")} {preferences.GetString($"{CurrentIdKey}_{backEnd}")}".Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Notes, before a change of account, whether the ids so far will still belong to the player. Only a guest's do: an account's rows are
    /// erased at its own request, even when nobody has logged in to it yet.
    /// </summary>
    public void KeepIds(bool isSamePerson)
    {
        bool isGuest = !IsAccount && !IsSignedUp;
        string ids = isSamePerson && isGuest ? string.Join(' ', IdsOfPlayer(_world.Preferences, BackEnd.Name)) : "";
        _world.Preferences.SetString(KeyForBackEnd(GuestIdsKey), ids);
    }

    /// <summary>The current id belongs to an account from now on.</summary>
    public void MarkAccount() => _world.Preferences.SetString(KeyForBackEnd(AccountIdKey), PlayerId);

    /// <summary>Somebody has signed up for the current id, but not logged in yet.</summary>
    public void MarkSignUp(string address)
    {
        _world.Preferences.SetString(KeyForBackEnd(SignedUpIdKey), PlayerId);
        _world.Preferences.SetString(KeyForBackEnd(SignedUpAddressKey), address);
    }

    /// <summary>From now on <see cref="Ask"/> sends nothing and answers with a failure.</summary>
    public void Close() => _isClosed = true;

    /// <summary>Goes on as another player. Requests made for the former one are answered with a failure.</summary>
    public void ChangeAccount(string playerId)
    {
        _accountChanges++;
        StoreId(playerId);
    }

    /// <summary>Runs work on the ports and hands its answer to a callback in a later step.</summary>
    /// <param name="work">Takes what it needs from the world beforehand. A <see cref="CloudException"/> ends it with a failure.</param>
    public void Ask<T>(Func<CloudCall, Answer<T>> work, Action<Answer<T>>? then = null)
    {
        if (_isClosed || IsRefused)
            Post(() => then?.Invoke(Answer<T>.Failed(_isClosed ? "the player's data is being erased" : Refusal)));
        else
            Send(work, then, needsConsent: true);
    }

    /// <summary>Like <see cref="Ask"/>, but works even after <see cref="Close"/> and without the player's consent.</summary>
    internal void AskForErasure<T>(Func<CloudCall, Answer<T>> work, Action<Answer<T>>? then) => Send(work, then, needsConsent: false);

    private void Send<T>(Func<CloudCall, Answer<T>> work, Action<Answer<T>>? then, bool needsConsent)
    {
        string storedId = PlayerId;
        int account = _accountChanges;
        _world.Saves.Then(() => _line.Ask(() => Run(work, storedId, needsConsent), error => (Id: storedId, Answer: Fail<T>(error)), result =>
        {
            if (account != _accountChanges)
            {
                then?.Invoke(Answer<T>.Failed("the account has changed"));
                return;
            }
            if (result.Id.Length > 0)
                StoreId(result.Id);
            WarnOnce(result.Answer);
            then?.Invoke(result.Answer);
        }));
    }

    /// <summary>Runs a callback after those of all earlier requests.</summary>
    public void Post(Action then) => _world.Saves.Then(() => _line.Post(then));

    private (string Id, Answer<T> Answer) Run<T>(Func<CloudCall, Answer<T>> work, string id, bool needsConsent)
    {
        // Consent may have been withdrawn while the request waited on a slow line.
        if (needsConsent && IsRefused)
            return (id, Answer<T>.Failed(Refusal));
        try
        {
            id = BackEnd.Identity.GetId(id).Value;
            return (id, work(new(BackEnd.Tables, BackEnd.Objects, id)));
        }
        catch (CloudException error)
        {
            return (id, Answer<T>.Failed(error.Message));
        }
    }

    private Answer<T> Fail<T>(Exception error)
    {
        if (error is not (TimeoutException or OperationCanceledException))
            _world.Log.Error("cloud request", error);
        return Answer<T>.Failed(error.Message);
    }

    /// <summary>Only the first of several failures in a row is logged.</summary>
    private void WarnOnce<T>(Answer<T> answer)
    {
        bool hasFailed = answer.Outcome == Outcome.Failed;
        if (hasFailed && !_hasWarned)
            _world.Log.Warn($"a cloud request failed: {answer.Reason}");
        _hasWarned = hasFailed;
    }

    private void StoreId(string id)
    {
        _world.Preferences.SetString(KeyForBackEnd(CurrentIdKey), id);
        _world.Preferences.SetString(CurrentIdKey, id);
        UserProfile.uniqueId = id;
    }
}
