using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events.Leagues.Standings;

/// <summary>A plain ranking of the star tournament's slot, under the player's picture, rank and score. Nothing in the game opens one.</summary>
public abstract class StarRanking : SlotLeaderboard
{
    public StandingBox PlayerDetails { get; set; } = null!;

    protected override LeagueController Controller => StarTournamentController.instance;

    /// <summary>Ranks up to this one show their gift.</summary>
    protected abstract int LastGift { get; }

    protected override void Fill(List<Standing> rows)
    {
        board.Show(rows.Select(row => row with { ShowsGift = row.Rank <= LastGift }));
        PlayerDetails.Object.Active = true;
        PlayerDetails.ShowRank(Controller.UserRank);
        PlayerDetails.ShowScore(Controller.TournamentTotalScore);
    }
}

/// <summary>Counts each opening on the server, and stops waiting for the list after a while.</summary>
public sealed class StarTournamentRanking : StarRanking
{
    protected override int LastGift => 4;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Later(UserProfile.DefaultThresoldTime, DisableLoading);
        if (Controller.TournamentId != 0)
            DataBaseManager.instance.UpdateStarTournamentButtonClick(Controller.TournamentId);
    }

    private void DisableLoading()
    {
        if (board.IsLoading)
            board.ShowConnectionError();
    }
}

/// <summary>Closes when the run stops.</summary>
public sealed class StarTournamentRankingScreen : StarRanking
{
    protected override int LastGift => Ranks.LastWithPrize;

    protected override void OnEnable()
    {
        base.OnEnable();
        Controller.OnTournamentDataFetched += CloseUnlessRunning;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Controller.OnTournamentDataFetched -= CloseUnlessRunning;
    }

    private void CloseUnlessRunning(bool isRunning)
    {
        if (!isRunning)
            Close();
    }
}
