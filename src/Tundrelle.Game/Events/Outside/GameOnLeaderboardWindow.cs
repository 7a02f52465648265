using Tundrelle.Engine.Binding;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Outside;

/// <summary>The leaderboard of the outside tournament. The player climbs from the rank that was shown last time.</summary>
public abstract class GameOnLeaderboardWindow : LeaderboardWindow, IWindowClosed
{
    private const string RankKey = StoredKeys.GameOnTournamentUserRank;

    /// <summary>Seconds that the service gets to take in a score which it has not confirmed yet.</summary>
    private const float SubmitSeconds = 2;

    public SceneObject BtnClaimPrize { get; set; } = null!;

    /// <summary>Seconds without an answer until the message about the connection. A later answer still fills the list.</summary>
    protected abstract float ThresholdSeconds { get; }

    private static GameOnController Model => GameOnController.Instance;

    /// <summary>Takes the service's JSON; a malformed one is dropped.</summary>
    public void OnLeaderboardResponse(string text)
    {
        if (IsDestroyed || GameOnLeaderBoard.ReadAll(text) is not { } rows)
            return;
        CancelCalls(nameof(GiveUp));
        int own = rows.FindIndex(static row => row.isCurrentPlayer);
        if (own >= 0)
        {
            Model.GameOnCurrentScore = Math.Max(rows[own].score, World.Preferences.GetInt("GameOnBlast_LevelScore"));
            Model.GameOnCurrentRank = Math.Max(1, rows[own].rank);
            rows[own] = rows[own] with { score = Model.GameOnCurrentScore, rank = Model.GameOnCurrentRank };
        }
        BtnClaimPrize.Active = Model is { isRealWorldPrize: true, awardedPricesList.Count: > 0 };
        board.Show(rows.Select(static row => new Standing(row.rank, row.playerName ?? "", row.score, row.isCurrentPlayer)));
        board.ClimbFrom(World.Preferences.GetInt(RankKey));
        StoreRank();
    }

    [Bound]
    public void OnInfoPressed() => Answer(static () => Open("GameOnInfoScreen"), delay: 0.3f);

    [Bound]
    public void OnUnclaimedClicked() => Answer(static () => Open("GameOnClaimPrizes"));

    public void OnWindowClosed() => StoreRank();

    protected override void OnFirstFrame()
    {
        if (UserProfile.instance?.isInternetAvailable() == false)
        {
            GiveUp();
            return;
        }
        Later(ThresholdSeconds, GiveUp);
        Later(World.Preferences.GetInt("GameOnCurrentScore") < Model.GameOnCurrentScore ? SubmitSeconds : 0, GetLeaderBoardDetails);
    }

    private void GetLeaderBoardDetails() => Model.RequestLeaderboard?.Invoke(OnLeaderboardResponse);

    private void GiveUp() => board.ShowConnectionError();

    /// <summary>Without a rank the stored one stays, so that the next list still climbs from it.</summary>
    private void StoreRank()
    {
        if (Model.GameOnCurrentRank > 0)
            World.Preferences.SetInt(RankKey, Model.GameOnCurrentRank);
    }
}

/// <summary>The window "GameOnLeaderboard", which also shows the time that is left.</summary>
public sealed class GameOnLeaderBoardController : GameOnLeaderboardWindow
{
    protected override float ThresholdSeconds => 10;

    protected override void OnEnable() => FirebaseController.analytics.LogScreenName(ScreenName.ghost_tournament_leaderboard);
}

/// <summary>The window "GameOnTournamentLeaderboard".</summary>
public sealed class GameOnTournamentLeaderboard : GameOnLeaderboardWindow
{
    protected override float ThresholdSeconds => 15;
}
