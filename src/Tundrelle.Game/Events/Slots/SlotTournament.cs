using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Slots;

/// <summary>
/// The player's part in a timed run whose players are ranked in slots: join, resume, score, list and claim. The device stores the
/// run's id and the score; all else is read from the player's row after each sync, which also repeats whatever has failed.
/// </summary>
/// <param name="keyPrefix">Stands before the preference keys, as in "StarTournamentId".</param>
public abstract partial class SlotTournament(string keyPrefix, SlotTables tables)
{
    private bool _isAskingForRow;

    /// <summary>True: a run was joined or resumed. False: its time is over, or it was forgotten.</summary>
    public event Action<bool>? OnTournamentDataFetched;

    /// <summary>Stored before the join is sent, so that a join whose answer is lost is still resumed. 0 for none.</summary>
    public int TournamentId => Preferences.GetInt(IdKey);

    public bool isTournamentStarted { get; private set; }

    /// <summary>The run was joined, and its time is not known to be over. After a start without a connection it is not started yet.</summary>
    public bool IsJoined => TournamentId != 0 && !isTournamentCompleted;

    /// <summary>The time is over and the run is not claimed yet.</summary>
    public bool isTournamentCompleted { get; private set; }

    public TournamentTimerController Timer => field ??= TournamentTimerController.Create();

    /// <summary>The chosen name, or the short id without one. "You" is not a name to show to others.</summary>
    public virtual string UserName => UserProfile.instance is not { } profile ? ""
        : profile.GetUserName(orYou: true) == LocaleManager.instance.GetTextFromID("txtYou") ? profile.GetShortUniqueId() : profile.GetUserNameAvatar();

    protected static Preferences Preferences => World.Current.Preferences;

    protected static DataBaseManager Cloud => DataBaseManager.instance;

    /// <summary>The player's row as it was at the join or resume; null before.</summary>
    protected SlotRow? OwnRow { get; private set; }

    /// <summary>The preferences that hold the player's part in the run.</summary>
    protected virtual string[] PartKeys => [IdKey, PlayerKey, ScoreKey, PrizeKey, TokenKey];

    private string IdKey => $"{keyPrefix}TournamentId";

    private string PlayerKey => $"{keyPrefix}TournamentPlayer";

    /// <summary>Resumes the stored run, or looks for a new one. The run of another account is forgotten.</summary>
    public void InitTournament()
    {
        if (TournamentId != 0 && Preferences.GetString(PlayerKey) != UserProfile.uniqueId)
            ResetTournamentData();
        if (TournamentId == 0)
            Discover();
        else if (isTournamentStarted)
            SendScore();
        else if (doShowRewardScreen || doShowCloseScreen)
            AnnounceResult();
        else
            AskForRow(then => Cloud.GetSlotRow(tables, TournamentId, then), isNew: false);
    }

    /// <summary>Forgets the run.</summary>
    public void ResetTournamentData()
    {
        foreach (string key in PartKeys)
            Preferences.Delete(key);
        OwnRow = null;
        lstTournamentPlayersDetails = [];
        isTournamentStarted = isTournamentCompleted = doShowRewardScreen = doShowCloseScreen = false;
        Timer.StopTimer();
        OnReset();
        OnTournamentDataFetched?.Invoke(false);
    }

    /// <summary>
    /// Forgets the run of a guest. That of another person waits on this device: it may end before they are back, and then nothing else leads
    /// to its prize. The present player goes on with the run that they left here.
    /// </summary>
    internal void ChangePlayer(bool isAnotherUser)
    {
        if (isAnotherUser)
            PersonalValues.PutAside(Preferences, Cloud.FormerPlayerId, PartKeys);
        ResetTournamentData();
        PersonalValues.TakeUp(Preferences, UserProfile.uniqueId, PartKeys);
    }

    /// <summary>Looks for a run that the player may <see cref="Join"/>.</summary>
    protected abstract void Discover();

    /// <summary>The player's row has arrived, whether or not the run is still on.</summary>
    protected virtual void OnRowLoaded(SlotRow row) { }

    /// <param name="isNew">Joined now, not resumed.</param>
    protected virtual void OnStarted(bool isNew) { }

    /// <summary>The time is over; the final list is asked for next.</summary>
    protected virtual void OnCompleted() { }

    protected virtual void OnReset() { }

    /// <summary>Takes a place in a run, or the one that the player has in it already. Does nothing while another join is under way.</summary>
    protected void Join(SlotApplication application)
    {
        if (OwnRow is not null || _isAskingForRow || application.RunId == 0)
            return;
        Remember(application.RunId);
        AskForRow(then => Cloud.checkForTournamentSlotEntry(tables, application, then), isNew: true);
    }

    /// <summary>Goes on with the player's row.</summary>
    protected void Resume(SlotRow row, bool isNew = false)
    {
        if (row.isClaim && row.ClaimToken != Preferences.GetString(TokenKey, "none"))
        {
            ResetTournamentData();
            return;
        }
        if (row.Start > World.Current.UtcNow && Prize is null)
        {
            // Joined while the clock was ahead. The search finds this row again when the run begins. A prize that is due is kept.
            ResetTournamentData();
            Discover();
            return;
        }
        Remember(row.Tournament_Id);
        OwnRow = row;
        OnRowLoaded(row);
        if (row.End <= World.Current.UtcNow)
        {
            SetOwnScore(row.Score);
            Complete();
            return;
        }
        (isTournamentStarted, isTournamentCompleted) = (true, false);
        Timer.StartTimer(row.End, OnTimeUp);
        SetOwnScore(Math.Max(row.Score, TournamentTotalScore));
        OnStarted(isNew);
        if (TournamentTotalScore > row.Score)
            SendScore();
        OnTournamentDataFetched?.Invoke(true);
        GetUsersList();
    }

    private void Remember(int runId)
    {
        Preferences.SetInt(IdKey, runId);
        Preferences.SetString(PlayerKey, UserProfile.uniqueId);
    }

    private void AskForRow(Action<Action<Answer<SlotRow?>>> ask, bool isNew)
    {
        if (_isAskingForRow)
            return;
        _isAskingForRow = true;
        ask(InThisRun<SlotRow?>(row =>
        {
            if (row is not null)
            {
                Resume(row, isNew);
            }
            else if (isNew || OwnRow is not null)
            {
                ResetTournamentData();
            }
            else
            {
                // The join never reached the server.
                Preferences.Delete(IdKey);
                Preferences.Delete(ScoreKey);
                Discover();
            }
        }, always: () => _isAskingForRow = false));
    }

    /// <summary>A callback that drops failures, and answers that come after the run was forgotten.</summary>
    private Action<Answer<T>> InThisRun<T>(Action<T> then, Action? always = null)
    {
        int runId = TournamentId;
        return answer =>
        {
            always?.Invoke();
            if (answer.IsDone && runId == TournamentId)
                then(answer.Value);
        };
    }

    private void OnTimeUp()
    {
        // The last points may not have reached the server, whose score is the final one.
        SendScore();
        Complete();
        OnTournamentDataFetched?.Invoke(false);
    }

    private void Complete()
    {
        (isTournamentStarted, isTournamentCompleted) = (false, true);
        OnCompleted();
        GetUsersList();
    }
}
