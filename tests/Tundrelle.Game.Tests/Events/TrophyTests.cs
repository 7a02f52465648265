using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Events.Trophies;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Rewards;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events;

public class TrophyTests
{
    private const int Newest = 22;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.instance;

    private static string Series => World.Current.Preferences.GetString("TrophyStatus");

    [Theory]
    [InlineData(15, false)]
    [InlineData(16, true)]
    [InlineData(5020, false)]
    public void From_level_16_to_the_last_but_one_a_sync_starts_the_run_of_the_calendar(int level, bool starts)
    {
        new ReturningPlayer(level).Game.World.Run(5);
        Assert.Equal(starts, Trophies.isTrophyRunning);
    }

    [Fact]
    public void A_win_earns_the_bronze_crown_whose_power_comes_into_the_next_level_and_a_loss_takes_it_away()
    {
        var game = WithTournament();
        game.Play(Newest);
        Assert.Empty(LevelScreen.Board.Session.TrophyPowerDetails);
        Win(game);
        Assert.Equal(("1_22", 1), (Series, UserProfile.instance!.GetLevelData(Newest, "")!.TrophyEnabled));

        game.Press("btn-next");
        game.WaitForInput("Trophy_Reward");
        Assert.NotNull(game.World.Find("MovingTrophy"));
        game.Press("btn-ok");
        game.WaitForInput("BoostScreen");
        game.Press("btn-play");
        game.WaitForBoard();
        Assert.Equal([GameRewardType.Stripe], LevelScreen.Board.Session.TrophyPowerDetails.Select(static power => power.power_id));

        LevelScreen.Lose();
        game.WaitForInput("RescueScreen-Ad");
        Assert.Equal((true, false), (MapLoop.Shows("Trophy"), MapLoop.Shows("Content-withOutObj")));
        game.Press("btn-close");
        game.WaitForInput("LevelFail");
        game.Press("btn-close");
        game.WaitForInput("TrophyTournament");
        Assert.Equal(("", 0), (Series, Trophies.TrophyStatusCount));
        Assert.Null(game.World.Find("MovingTrophy"));
    }

    [Theory]
    [InlineData("2_21", Newest, true, "3_22")]
    [InlineData("5_21", Newest, true, "5_22")]
    [InlineData("2_21", 5, true, "2_21")]
    [InlineData("2_21", 5, false, "2_21")]
    [InlineData("4_21", Newest, false, "")]
    public void Only_the_newest_level_counts(string before, int level, bool isWon, string after)
    {
        var game = WithTournament();
        Hold(before);
        game.Play(level);
        Assert.Equal(level == Newest, LevelScreen.Board.Session.TrophyPowerDetails.Count > 0);
        if (isWon)
            Win(game);
        else
            LevelScreen.Board.Session.Lose();
        Assert.Equal(after, Series);
    }

    [Fact]
    public void A_win_without_a_crown_leaves_the_ladder_open_until_the_player_closes_it()
    {
        var game = WithTournament();
        Hold("1_21");
        game.Play(Newest);
        Win(game);
        game.Press("btn-next");
        game.WaitForInput("TrophyTournament");
        game.World.Run(5);
        Assert.Equal(("TrophyTournament", 2), (LevelScreen.Top, Trophies.TrophyStatusCount));
        game.Press("btn-ok");
        game.WaitForInput("BoostScreen");
    }

    [Fact]
    public void A_kill_after_any_write_of_a_win_keeps_the_crown_with_its_level()
    {
        var store = new RecordingStore();
        var game = WithTournament(store: store);
        Hold("2_21");
        game.Play(Newest);
        var kills = store.Record(() =>
        {
            Win(game);
            game.Press("btn-next");
            game.WaitForInput("Trophy_Reward");
            game.Press("btn-ok");
            game.WaitForInput("BoostScreen");
        });
        Assert.Equal("3_22", Series);

        foreach (var (write, folder) in kills.Index())
        {
            var next = new StartedGame(folder).ToMenu();
            bool isWon = UserProfile.lastUnlokedLevel > Newest;
            Assert.True(Series == (isWon ? "3_22" : ""), $"After write {write} of {kills.Count} level {UserProfile.lastUnlokedLevel} came with the series '{Series}'.");
            Assert.Equal((true, 0), (Trophies.isTrophyRunning, next.World.Log.ErrorCount));
        }
        Assert.Equal(Newest + 1, UserProfile.lastUnlokedLevel);
    }

    [Theory]
    [InlineData(0, 1, "3_19")]
    [InlineData(19, 1, "3_19")]
    [InlineData(20, 1, "")]
    [InlineData(0, 100, "")]
    public void A_restart_keeps_the_series_unless_the_newest_level_was_left_or_the_time_is_over(int leftLevel, int hours, string after)
    {
        var player = new ReturningPlayer(level: 20);
        player.Game.World.Run(5);
        Hold("3_19");
        if (leftLevel > 0)
            World.Current.Preferences.SetInt("TrophyLevelStatus", leftLevel);
        player.Game.World.Step();
        player.Restart(hours);
        Assert.Equal((after, hours < 96), (Series, Trophies.isTrophyRunning));
    }

    [Fact]
    public void A_player_who_returns_during_the_next_run_joins_it_at_once()
    {
        var player = new ReturningPlayer(level: 20);
        player.Game.World.Run(5);
        Hold("3_19");
        player.Game.World.Step();
        player.Restart(hours: 7 * 24);
        player.Game.World.Run(5);
        Assert.Equal(("", true), (Series, Trophies.isTrophyRunning));
    }

    [Fact]
    public void The_end_of_the_time_closes_the_screen_and_clears_the_series()
    {
        var game = WithTournament(TimeSpan.FromSeconds(20));
        Hold("3_21");
        game.Press("btn_TrophyTournament");
        game.WaitFor("TrophyTournament");
        game.World.Run(20);
        Assert.Equal((EpisodeScreenManager.ScreenName, "", false), (LevelScreen.Top, Series, MapLoop.Shows("btn_TrophyTournament")));
    }

    [Fact]
    public void The_quit_confirmation_warns_of_the_crown_and_keeps_its_buttons()
    {
        var game = WithTournament();
        Hold("3_21");
        game.Play(Newest);
        StackManager.instance.SpawnUIScreen("QuitConfirm-Level");
        Assert.Equal((true, false, true), (MapLoop.Shows("Trophy"), MapLoop.Shows("farewell"), MapLoop.Shows("btn-quit")));
    }

    private static void Hold(string series)
    {
        World.Current.Preferences.SetString("TrophyStatus", series);
        Trophies.TrophyStatusCount = Trophies.GetTrophyStatus();
    }

    private static void Win(LevelScreen game)
    {
        LevelScreen.Win();
        game.WaitForInput("LevelComplete");
    }

    /// <summary>On the map, after the introduction of a run that has just begun.</summary>
    private static LevelScreen WithTournament(TimeSpan? length = null, IStore? store = null)
    {
        var game = MapLoop.OnMap(Newest, store);
        MapEvents.Current.PopupSources.Add(TrophyFeature.QueuePopups);
        Trophies.StartTropyTournament(new TrophyTournamentDetails(new Row
        {
            ["EndDate"] = ServerTime.Write(game.World.UtcNow + (length ?? TimeSpan.FromHours(5))),
            ["Rewards"] = "Stripe_1;Bomb_1;Rainbow_1",
        }));
        game.WaitForInput("TrophyTournament");
        game.Press("btn-ok");
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        return game;
    }
}
