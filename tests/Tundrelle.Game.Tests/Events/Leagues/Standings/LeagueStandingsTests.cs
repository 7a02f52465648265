using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Events.Leagues.Standings;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events.Leagues.Standings;

public class LeagueStandingsTests
{
    private const string StarBoard = "StarTournament-1";
    private const int RunSeconds = 30;

    private LevelScreen _game = null!;
    private Row _own = null!;

    private static ITables Tables => CloudLink.Current.BackEnd.Tables;

    private static StarTournamentController Star => StarTournamentController.instance;

    private static Leaderboard Board => StackManager.instance.PeekScreen()!.GetBelow<Leaderboard>()!;

    [Theory]
    [InlineData(LeagueType.Gold, 20, "44333333322222222222", "top 2 to move up")]
    [InlineData(LeagueType.Bronze, 12, "222222222211", "top 10 to move up")]
    [InlineData(LeagueType.Bronze, 15, "211111111111111", "top 1 to move up")]
    [InlineData(LeagueType.Ruby, 8, "55555544", "top 6 to stay")]
    [InlineData(LeagueType.Silver, 1, "3", "top 7 to move up")]
    [InlineData(LeagueType.Ruby, 1, "5", "top 1 to stay")]
    public void Each_row_shows_the_league_that_its_rank_leads_to(LeagueType league, int players, string leagues, string headline)
    {
        Join(players, rank: 1, league);
        Open(StarBoard);
        Assert.Equal(leagues, string.Concat(Board.Rows.Select(static row => row.Emblem[^1])));
        Assert.Equal(leagues.Select(next => next - '0' - (int)league), Board.Rows.Select(static row => row.Move));
        Assert.Contains(headline, MapLoop.TextOf("txt-players"));
        Assert.Equal(players == 1, MapLoop.Shows("txt-alone"));
    }

    [Fact]
    public void Every_list_that_arrives_fills_the_rows_anew()
    {
        Join(players: 20, rank: 15);
        Open(StarBoard);
        Assert.Equal((15, UserProfile.instance!.GetShortUniqueId(), true), (Board.ownRow!.Shown!.Rank, Board.ownRow.Shown.Name, Board.IsPinned));

        Star.IncreamentTournamentScore(140);
        Star.GetUsersList();
        _game.World.Run(1);
        Assert.Equal([1, 1, 3], Board.Rows.Take(3).Select(static row => row.Rank));
        Assert.Equal((20, 1, false), (Board.Rows.Count, Board.ownRow.Shown.Rank, Board.IsPinned));
    }

    [Fact]
    public void Offline_it_shows_the_message_and_ignores_later_lists()
    {
        Join(players: 3, rank: 1);
        var reachable = UserProfile.IsCloudReachable;
        UserProfile.IsCloudReachable = static () => false;
        Open(StarBoard);
        UserProfile.IsCloudReachable = reachable;
        Star.GetUsersList();
        _game.World.Run(1);
        Assert.Equal((true, 0), (Board.HasConnectionError, Board.Rows.Count));
    }

    [Fact]
    public void A_list_that_cannot_be_had_is_not_waited_for()
    {
        Join(players: 3, rank: 1);
        CloudLink.Current.Close();
        Open(StarBoard);
        Assert.Equal((false, true), (Board.IsLoading, Board.HasConnectionError));
    }

    [Theory]
    [InlineData(StarBoard, true)]
    [InlineData("StarTournamentRankingScreen", false)]
    public void The_end_of_the_run_closes_it_with_its_explanation(string window, bool asksForHelp)
    {
        Join(players: 3, rank: 2);
        var shown = Open(window);
        if (asksForHelp)
            _game.Press("btn-info");
        Assert.Equal(asksForHelp ? "League_Intro" : window, LevelScreen.Top);
        _game.World.RunUntil(static () => Star.isTournamentCompleted, RunSeconds);
        Assert.DoesNotContain(StackManager.instance.GameWindowStack, open => open == shown || open.Name == "League_Intro");
    }

    [Theory]
    [InlineData(LeagueType.Ruby, false)]
    [InlineData(LeagueType.Gold, true)]
    public void Only_in_English_the_highest_league_has_a_headline(LeagueType league, bool hasHeadline)
    {
        Join(players: 8, rank: 1, league);
        LocaleManager.instance.ChangeLocale("German");
        Open(StarBoard);
        Assert.Equal(hasHeadline, MapLoop.Shows("txt-players"));
    }

    [Fact]
    public void The_compact_ranking_counts_its_openings()
    {
        Join(players: 6, rank: 5);
        Open("StarTournamentRanking");
        Assert.Equal(4, Board.Rows.Count(static row => row.ShowsGift));
        Assert.Equal("#5", MapLoop.TextOf("txt-rank"));
        Assert.Equal(1, Assert.Single(Tables.Scan(Schema.StarClicks).Value).Int("ButtonClick"));
    }

    [Fact]
    public void The_winner_is_paid_what_is_shown_once_the_claim_gets_through()
    {
        Join(players: 3, rank: 2);
        _game.World.Run(RunSeconds + 1);
        int coins = UserProfile.CurrencyBalance;
        var stage = Open("StarTournament_Winner").GetBelow<WinnerStage>()!;
        int shownCoins = int.Parse(stage.prize!.Object.Find("Coin")!.Get<RewardIcon>()!.amount!.Text);
        Assert.Equal("2", stage.medal!.number!.Text);

        var reachable = UserProfile.IsCloudReachable;
        UserProfile.IsCloudReachable = static () => false;
        _game.Press("btn-claim");
        Assert.Equal(("CommonPopup", coins), (LevelScreen.Top, UserProfile.CurrencyBalance));

        UserProfile.IsCloudReachable = reachable;
        _game.WaitForInput("CommonPopup");
        _game.PressBack();
        _game.Press("btn-claim");
        _game.World.Run(2);
        Assert.True(stage.IsDestroyed);
        Assert.Equal((coins + shownCoins, 1), (UserProfile.CurrencyBalance, Tables.Get(Schema.LeagueSlots, Schema.LeagueSlots.KeyOf(_own)).Value!.Int("isClaim")));
    }

    [Theory]
    [InlineData("TournamentRescueScreen", "btn-continue", "RescueScreen-Ad", 0)]
    [InlineData("StarTournamentRescueScreen", "btn-continue", "RescueScreen-Ad", 1)]
    [InlineData("TournamentRescueScreen", "btn-close", "LevelFail", 0)]
    public void The_warning_leads_to_the_offer_or_to_the_loss(string window, string button, string next, int countedOffers)
    {
        _game = MapLoop.OnMap();
        _game.Play(1);
        int offers = UserProfile.instance!.RescueScreenPerSessionCount;
        Open(window);
        _game.Press("check");
        _game.Press(button);
        _game.WaitFor(next);
        Assert.Equal(offers + countedOffers, UserProfile.instance.RescueScreenPerSessionCount);
        Assert.Equal(1, _game.World.Preferences.GetInt(window.Replace("RescueScreen", "ShowRescue")));
    }

    [Theory]
    [InlineData(0, "30")]
    [InlineData(900, "10")]
    public void The_star_warning_leaves_out_the_stars_of_an_earlier_win(int earlierScore, string points)
    {
        _game = MapLoop.OnMap();
        _game.Play(1);
        var record = UserProfile.instance!.GetLevelData(1, "")!;
        (record.LevelScore, record.LevelStar, LevelScreen.Board.Outcome.starsInLevel) = (earlierScore, 2, 3);
        Assert.Equal(points, Open("StarTournamentRescueScreen").GetBelow<RescueWarning>()!.txtScore.Text);
    }

    /// <summary>Puts the player into a running slot whose scores fall by ten from rank to rank.</summary>
    private void Join(int players, int rank, LeagueType league = LeagueType.Gold)
    {
        _game = MapLoop.OnMap();
        string start = ServerTime.Write(_game.World.UtcNow);
        List<Row> rows =
        [
            .. Enumerable.Range(1, players).Select(place => Schema.LeagueSlots.Key(place == rank ? UserProfile.uniqueId : $"rival {place}", "7").With(new()
            {
                ["TournamentName"] = "Star",
                ["UserName"] = $"Rival {place}",
                ["League"] = $"{league}",
                ["SlotNo"] = 1,
                ["StartTime"] = start,
                ["SlotTime"] = $"1{start}",
                ["EndTime"] = ServerTime.Write(_game.World.UtcNow.AddSeconds(RunSeconds)),
                ["isClaim"] = 0,
                ["Score"] = 1000 - 10 * place,
            })),
        ];
        Tables.PutMany(Schema.LeagueSlots, rows);
        _own = rows[rank - 1];
        _game.World.Preferences.SetInt("StarTournamentId", 7);
        _game.World.Preferences.SetString("StarTournamentPlayer", UserProfile.uniqueId);
        Star.InitTournament();
        Assert.True(_game.World.RunUntil(static () => Star.isTournamentStarted, 1));
        LeaguePopups.OnLeaderboardShown();
        _game.World.Run(1);
    }

    private SceneObject Open(string window)
    {
        var opened = StackManager.instance.SpawnUIScreen(window)!;
        _game.World.Run(1.5);
        return opened;
    }
}
