using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Events.Slots;

// The prize and a token are stored before the claim is sent. The server accepts the claim of an unclaimed row, or a later one with the
// row's token: so a claim whose answer was lost can be repeated, and the player's other devices are refused.
public abstract partial class SlotTournament
{
    /// <summary>The ranks from 1 to this one win a prize.</summary>
    public const int RewardRanks = Leaderboards.Ranks.LastWithPrize;

    /// <summary>The result of a finished run is known. Raised again after each sync until the run is claimed.</summary>
    public event Action<TournamentResult>? OnTournamentScreenStatus;

    /// <summary>The run has ended with a prize that is not claimed yet.</summary>
    public bool doShowRewardScreen { get; private set; }

    /// <summary>The run has ended without a prize.</summary>
    public bool doShowCloseScreen { get; private set; }

    /// <summary>What the final rank wins; null until that is known.</summary>
    public IReadOnlyList<RewardDetails>? Prize
        => Preferences.Has(PrizeKey) ? DataBaseManager.GetRewardsList(Preferences.GetString(PrizeKey).Split(',')) : null;

    protected virtual string PrizeKey => $"{keyPrefix}TournamentPrize";

    private string TokenKey => $"{keyPrefix}TournamentClaimToken";

    /// <summary>Makes sure of <see cref="Prize"/>. The callback comes at once if it is known.</summary>
    public void FetchPrize(Action then)
    {
        if (Prize is not null || !doShowRewardScreen)
        {
            then();
            return;
        }
        var store = InThisRun<string>(rewards => Preferences.SetString(PrizeKey, rewards));
        AskForPrize(UserRank, answer =>
        {
            store(answer);
            then();
        });
    }

    /// <summary>
    /// Claims the prize, pays it and forgets the run, the last two in one step. A run that another device has claimed is forgotten
    /// unpaid, which is also a success. After a failure nothing has changed.
    /// </summary>
    public void CallClaim(Action<RequestStatus> callback) => FetchPrize(() =>
    {
        if (!doShowRewardScreen || Prize is not { } prize)
        {
            callback(TournamentId == 0 ? RequestStatus.Success : RequestStatus.Exception);
            return;
        }
        int runId = TournamentId;
        SendClaim(answer =>
        {
            if (answer.Outcome != Outcome.Failed && runId == TournamentId)
            {
                if (answer.IsDone)
                {
                    UserProfile.instance!.Grant(prize, RewardSource.Prize);
                    OnClaimed();
                }
                ResetTournamentData();
            }
            callback(answer.Outcome == Outcome.Failed ? RequestStatus.Exception : RequestStatus.Success);
        });
    });

    /// <summary>Ends a run without a prize. Nothing depends on the server's answer.</summary>
    public void SetClaimForOthers()
    {
        if (!doShowCloseScreen)
            return;
        SendClaim(null);
        OnClaimed();
        ResetTournamentData();
    }

    /// <summary>Answers with the reward text of a rank up to <see cref="RewardRanks"/>.</summary>
    protected abstract void AskForPrize(int rank, Action<Answer<string>> then);

    /// <summary>The run is claimed; rank and list are still there, and are forgotten next.</summary>
    protected virtual void OnClaimed() { }

    private void OnRankKnown()
    {
        if (doShowRewardScreen || doShowCloseScreen)
            return;
        doShowRewardScreen = UserRank <= RewardRanks;
        doShowCloseScreen = !doShowRewardScreen;
        AnnounceResult();
    }

    private void AnnounceResult() => FetchPrize(() =>
    {
        if (isTournamentCompleted)
            OnTournamentScreenStatus?.Invoke(doShowRewardScreen ? TournamentResult.Win : TournamentResult.Close);
    });

    private void SendClaim(Action<Answer<Row>>? then)
    {
        var world = World.Current;
        if (!Preferences.Has(TokenKey))
            Preferences.SetString(TokenKey, $"{world.UtcNow.Ticks:x}-{world.Inbox.Chance.Range(0, int.MaxValue):x}");
        Cloud.UpdateLeaderBoardTournamentClaimStatus(tables, TournamentId, Preferences.GetString(TokenKey), then);
    }
}
