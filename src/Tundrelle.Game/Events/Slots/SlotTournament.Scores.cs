using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events.Slots;

public abstract partial class SlotTournament
{
    /// <summary>A list from the server was merged.</summary>
    public event Action? OnTournamentUserListFetched;

    /// <summary>The player's rank or score may have changed.</summary>
    public event Action? OnTournamentRankUpdate;

    /// <summary>The points that the level being played has earned so far.</summary>
    public event Action<int>? OnTournamentScoreUpdateGameplay;

    public int TournamentTotalScore => Preferences.GetInt(ScoreKey);

    /// <summary>The players of the slot with the player's own row, highest score first.</summary>
    public IReadOnlyList<TournamentPlayersDetails> lstTournamentPlayersDetails { get; private set; } = [];

    /// <summary>Equal scores share the better rank.</summary>
    public int UserRank => Ranks.Of(TournamentTotalScore, lstTournamentPlayersDetails.Select(static player => player.Score));

    private string ScoreKey => $"{keyPrefix}TournamentTotalScore";

    /// <summary>Adds the points of a won level while the run is on. A run that still waits for the server sends them when it is resumed.</summary>
    public void IncreamentTournamentScore(int score)
    {
        if (!isTournamentStarted)
        {
            if (IsJoined)
                Preferences.AddInt(ScoreKey, score);
            return;
        }
        SetOwnScore(TournamentTotalScore + score);
        SendScore();
        OnScored();
    }

    public void onLeagueScoreUpdateInGameplay(int score) => OnTournamentScoreUpdateGameplay?.Invoke(score);

    /// <summary>Shows the slot's players a name that was just chosen.</summary>
    public void SendUserName()
    {
        if (OwnRow is null)
            return;
        SetOwnScore(TournamentTotalScore);
        Cloud.UpdateLeaderBoardTournamentSlotUserName(tables, TournamentId, UserName);
    }

    /// <summary>Asks for the slot's players. After the end of the run their arrival decides the result.</summary>
    /// <param name="onFailed">Called when the request has failed.</param>
    public void GetUsersList(Action? onFailed = null)
    {
        if (OwnRow is null)
            return;
        bool isFinal = isTournamentCompleted;
        var take = InThisRun<List<SlotRow>>(rows =>
        {
            Merge(rows, isFinal);
            if (isFinal)
                OnRankKnown();
            OnListFetched();
            OnTournamentUserListFetched?.Invoke();
        });
        Cloud.GetLeaderBoardTournamentList(tables, OwnRow, answer =>
        {
            take(answer);
            if (!answer.IsDone)
                onFailed?.Invoke();
        });
    }

    /// <summary>Makes up a run without the cloud, for a window that is shown alone. With no time left it is a finished one.</summary>
    public void ShowSample(IEnumerable<TournamentPlayersDetails> others, int ownScore, TimeSpan timeLeft, string prize = "Coin_10,hammer_1,InfiniteLife_0.5")
    {
        Preferences.SetString(PrizeKey, prize);
        lstTournamentPlayersDetails = [.. others];
        SetOwnScore(ownScore);
        isTournamentStarted = timeLeft > TimeSpan.Zero;
        isTournamentCompleted = !isTournamentStarted;
        Timer.StartTimer(World.Current.UtcNow + timeLeft);
        OnTournamentUserListFetched?.Invoke();
    }

    /// <summary>Points were added and sent.</summary>
    protected virtual void OnScored() { }

    protected virtual void OnListFetched() { }

    private void SendScore() => Cloud.UpdateLeaderBoardTournamentScore(tables, TournamentId, TournamentTotalScore, UserName);

    /// <param name="isFinal">The server's score counts then, so that all players of the slot see the same ranking.</param>
    private void Merge(List<SlotRow> rows, bool isFinal)
    {
        var fetched = rows.ToDictionary(static row => row.Unique_Id, static row => new TournamentPlayersDetails(row.Unique_Id, row.UserName, row.Score));
        lstTournamentPlayersDetails =
        [
            .. lstTournamentPlayersDetails.Select(known => fetched.GetValueOrDefault(known.Unique_Id, known))
                .UnionBy(fetched.Values, static player => player.Unique_Id),
        ];
        int stored = fetched.GetValueOrDefault(UserProfile.uniqueId)?.Score ?? TournamentTotalScore;
        SetOwnScore(isFinal ? stored : Math.Max(stored, TournamentTotalScore));
        if (isTournamentStarted && TournamentTotalScore > stored)
            SendScore();
    }

    /// <summary>Stores the total, puts it into the player's row and sorts the list. Equal scores keep their order.</summary>
    private void SetOwnScore(int total)
    {
        Preferences.SetInt(ScoreKey, total);
        var own = new TournamentPlayersDetails(UserProfile.uniqueId, UserName, total);
        lstTournamentPlayersDetails =
        [
            .. lstTournamentPlayersDetails.Select(player => player.Unique_Id == own.Unique_Id ? own : player)
                .Union([own]).OrderByDescending(static player => player.Score),
        ];
        OnTournamentRankUpdate?.Invoke();
    }
}
