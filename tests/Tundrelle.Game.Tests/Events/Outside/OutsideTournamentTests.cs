using System.Numerics;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Outside;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events.Outside;

public class OutsideTournamentTests
{
    private const string TwoRows = """
        {"leaderboard": [{"playerName": "Me", "rank": 0, "score": 40, "isCurrentPlayer": true}, {"playerName": "Bo", "rank": 2, "score": 30}]}
        """;

    private static readonly DateTime s_now = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private readonly RecordingHttp _http = new();
    private readonly World _world;

    public OutsideTournamentTests()
    {
        _world = new(new WorldOptions { Content = ShippedContent.All, Http = _http, Clock = static () => s_now });
        _world.Step();
    }

    private static GameOnController Model => GameOnController.Instance;

    [Fact]
    public void An_answer_fills_the_list_and_the_model_and_the_row_climbs_from_the_stored_rank()
    {
        _world.Preferences.SetInt("GameOnBlast_LevelScore", 55);
        _world.Preferences.SetInt("GameOnTournamentUserRank", 2);
        Model.RequestLeaderboard = static answer => answer(TwoRows);
        var board = Open("GameOnTournamentLeaderboard").GetBelow<Leaderboard>()!;
        Assert.Equal(["Bo", "Me"], board.Rows.Select(static row => row.Name));

        _world.Run(3);
        Assert.Equal([new(1, "Me", 55, IsOwn: true), new Standing(2, "Bo", 30)], board.Rows);
        Assert.Equal((1, 55, 1), (Model.GameOnCurrentRank, Model.GameOnCurrentScore, _world.Preferences.GetInt("GameOnTournamentUserRank")));
        Assert.Equal("#1", board.Object.Parent!.GetBelow<GameOnPlayerRank>()!.Get<Label>()!.Text);
        Assert.False(MapLoop.Shows("btn-claim"));
    }

    [Theory]
    [InlineData("<html>")]
    [InlineData("{}")]
    [InlineData("""{"leaderboard": [null]}""")]
    [InlineData("""{"leaderboard": [{"playerName": "Bo", "rank": 1}]}""")]
    public void A_bad_answer_is_dropped_and_a_late_good_one_still_fills_the_list(string answer)
    {
        var window = Open("GameOnLeaderboard").Get<GameOnLeaderboardWindow>()!;
        window.OnLeaderboardResponse(answer);
        _world.Run(8);
        Assert.True(window.board.IsLoading);
        _world.Run(1.5);
        Assert.True(window.board.HasConnectionError);
        window.OnLeaderboardResponse(TwoRows);
        Assert.Equal((false, 2), (window.board.HasConnectionError, window.board.Rows.Count));
    }

    [Theory]
    [InlineData("VENDOR", 1, "RealWorldPrize", 0)]
    [InlineData("VENDOR", 3, "InGamePrize", 0)]
    [InlineData("PHYSICAL", 3, "RealWorldPrize", 1)]
    public void The_podium_shows_prizes_that_arrive_late_and_asks_for_a_picture_once(string type, int rankTo, string shown, int downloads)
    {
        var first = Open("GameOnLeaderboard").FindBelow("Rank1")!;
        Model.prizeBundles.AddRange([new("", "", ["a"], 1, rankTo, ""), new("", "", ["a"], 4, 9, ""), new("", "", null, 2, 2, "")]);
        Model.prizeDetails.Add(new(0, "", "https://prizes.example/a.png", "a", type, "Sled"));
        _world.Run(4);
        Assert.Equal(shown, Assert.Single(first.Children, static child => child.Active && child.Name.EndsWith("Prize", StringComparison.Ordinal)).Name);
        Assert.Equal(("Sled", downloads), (first.Find<Label>("PrizeTitle")!.Text, _http.Requests.Count));
    }

    [Theory]
    [InlineData(90_061, "01d:01h")]
    [InlineData(3_725, "01h:02m:05s")]
    [InlineData(309, "05m:09s")]
    [InlineData(0, "Finished")]
    public void The_countdown_shows_days_then_a_clock_then_the_end(int seconds, string text)
    {
        Model.EndTime = s_now.AddSeconds(seconds);
        Open("GameOnLeaderboard");
        Assert.Equal((text, seconds > 0), (MapLoop.TextOf("txt-timer"), MapLoop.Shows("txtEndsIn")));
    }

    [Theory]
    [InlineData(1, 3, false, "First", 3)]
    [InlineData(7, 5, false, "Third", 5)]
    [InlineData(2, 6, false, "Second", 0)]
    [InlineData(0, 2, false, "Third", 0)]
    [InlineData(1, 2, true, "voucher", 0)]
    public void The_winner_sees_a_place_with_up_to_five_rewards_or_the_outside_prize(int rank, int rewards, bool isOutside, string shown, int icons)
    {
        (Model.GameOnCurrentRank, Model.isRealWorldPrizesAwarded) = (rank, isOutside);
        Model.RewardListData.AddRange(Enumerable.Repeat(new RewardDetails(GameRewardType.Coin, 500), rewards));
        var popup = Open("GameOnPrizeWinner").Get<RealWorldPrizeWinner>()!;
        Assert.Equal(shown, Assert.Single([popup.First, popup.Second, popup.Third, popup.AmazonGift], static part => part.Active).Name);
        Assert.Equal(icons, popup.ObjectsContainer.Children.Select(static icon => icon.Rect!.AnchoredPosition).Except([Vector2.Zero]).Count());
    }

    [Fact]
    public void The_box_in_a_level_adds_the_points_only_while_the_tournament_runs()
    {
        (Model.GameOnCurrentRank, Model.GameOnCurrentScore) = (14, 1200);
        var box = _world.Spawn("Parts/Outside/GameOnBox", GameUIController.instance.UICanvas).Get<StandingBox>()!;
        Model.ReportLevelPoints(35);
        Assert.Equal(("#14", "0"), (box.rankText!.Text, box.scoreText!.Text));
        Model.isGameOnTournamentRunning = true;
        Model.ReportLevelPoints(35);
        Assert.Equal("1,235", box.scoreText.Text);
    }

    private SceneObject Open(string window)
    {
        var opened = StackManager.instance.SpawnUIScreen(window)!;
        _world.Run(1.2);
        return opened;
    }
}
