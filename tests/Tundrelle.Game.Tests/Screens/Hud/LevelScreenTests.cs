using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.Hud.Scenery;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Hud;

public class LevelScreenTests
{
    [Fact]
    public void A_won_level_leads_to_the_next_one_and_is_known_after_a_restart()
    {
        var store = new MemoryStore();
        var screen = new LevelScreen(store);
        Assert.True(LevelScreen.Hud.gameplayBG!.IsPlaying);
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        int score = LevelComplete.levData!.LevelScore;
        screen.Click("btn-next");
        screen.WaitForBoard();
        Assert.Equal("GamePlay", LevelScreen.Top);
        Assert.Equal(2, UserProfile.lastUnlokedLevel);
        Assert.Equal(0, screen.World.Log.ErrorCount);
        screen.World.Quit();

        _ = new LevelScreen(store);
        Assert.Equal(2, UserProfile.lastUnlokedLevel);
        Assert.Equal(score, UserProfile.instance!.GetLevelData(1, "")!.LevelScore);
    }

    [Theory]
    [InlineData(21, "bg-map-2_day")]
    [InlineData(23, "bg-map-2")] // at sunset
    public void An_episodes_land_and_what_moves_there_fit_the_hour_and_valentine_has_its_sunset(int level, string picture)
    {
        var land = new LevelScreen(level: level).World.Find("bg-map")!;
        Assert.Equal((picture, picture), Shown());

        land.Get<GamePlayBackgroundUpdator>()!.ShowSeason("Valentine_1", isSpecialEpisode: false);
        Assert.Equal(("bg-map-2", "bg-map-2"), Shown());

        (string, string) Shown() => (land.Get<Image>()!.PictureName, land.GetBelow<LivingBackground>()!.Background);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void A_sign_tells_where_candies_gather_their_neighbours(int level, bool isThere)
    {
        var game = MapLoop.OnMap(furthest: level);
        game.Choose(level);
        Assert.Equal(isThere, StackManager.instance.PeekScreen()!.GetBelow<ObjectiveSlot>()!.Plus!.Active);
        game.Press("btn-play");
        game.WaitForBoard();
        Assert.All(LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!.Goals, goal => Assert.Equal(isThere, goal.Plus!.Active));
    }

    [Fact]
    public void A_lost_level_is_played_again_and_again_without_leaving_anything_behind()
    {
        var screen = new LevelScreen(level: 1);
        int objects = 0;
        for (int round = 0; round < 4; round++)
        {
            LevelScreen.Lose();
            screen.WaitFor("LevelFail");
            screen.Click("btn-replay");
            screen.WaitForBoard();
            if (round == 0)
                objects = screen.CountObjects();
        }
        Assert.Equal(objects, screen.CountObjects());
        Assert.Equal(0, screen.World.Log.ErrorCount);
    }

    [Fact]
    public void A_level_that_cannot_be_opened_leaves_the_player_where_he_was()
    {
        var screen = new LevelScreen(level: 1);
        screen.World.Log.Sink = _ => { };
        var board = LevelScreen.Board;
        var unknown = LevelDocument.FromText("? ? ?\n? 49:0 ?");
        Assert.False(LevelLauncher.PlayAlone(new LoadedLevel(unknown, "Regular", "Level-99")));
        screen.World.Run(1);
        Assert.Equal("GamePlay", LevelScreen.Top);
        Assert.Same(board, LevelScreen.Board);
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void The_back_key_opens_and_closes_the_drawer_and_the_level_waits_meanwhile()
    {
        var screen = new LevelScreen(level: 1);
        screen.PressBack();
        Assert.True(LevelScreen.Hud.SettingsPanel!.isPanelOpen);
        Assert.True(LevelScreen.Hud.isGamePaused);
        screen.PressBack();
        Assert.False(LevelScreen.Hud.isGamePaused);
        Assert.Equal("GamePlay", LevelScreen.Top);
    }

    [Theory]
    [InlineData("LevelComplete")]
    [InlineData("LevelFail")]
    public void A_level_started_alone_needs_neither_lives_nor_map(string result)
    {
        var screen = new LevelScreen(level: 1);
        if (result == "LevelComplete")
            LevelScreen.Win();
        else
            LevelScreen.Lose();
        screen.WaitFor(result);
        screen.PressBack();
        screen.World.Run(2);
        Assert.Equal(result, LevelScreen.Top);
        Assert.Null(screen.World.Find("btn-close"));
        Assert.False(screen.World.Preferences.Has("livesCount"));
    }

    [Theory]
    [InlineData("btn-keep-playing", "GamePlay")]
    [InlineData("btn-quit", "LevelFail")]
    public void Leaving_asks_first(string answer, string window)
    {
        var screen = new LevelScreen(level: 1);
        screen.Click("btn-settings-main");
        screen.Click("btn-exit");
        screen.WaitFor("QuitConfirm-Level");
        screen.Click(answer);
        screen.WaitFor(window);
        screen.World.Run(5);
        Assert.Equal(window, LevelScreen.Top);
        Assert.Equal(window == "LevelFail", LevelScreen.Hud.isGamePaused);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(3, true)]
    public void The_controls_come_back_when_the_last_move_gains_moves(int moves, bool areShown)
    {
        var screen = new LevelScreen(level: 1);
        screen.World.Run(3);
        LevelScreen.Board.SetMoves(1);
        LevelScreen.Hud.updateMovesCountText();
        screen.World.Run(1);
        LevelScreen.Board.SetMoves(moves);
        screen.World.Run(3);
        Assert.Equal(areShown, LevelScreen.Hud.SettingsPanel!.Object.FindBelow("drawer")!.LocalScale.X > 0.5f);
    }

    [Fact]
    public void Moves_that_a_candy_gives_do_not_bring_back_the_one_being_played()
    {
        _ = new LevelScreen(level: 1);
        var (board, shown) = (LevelScreen.Board, new List<int>());
        board.SetMoves(10);
        LevelScreen.Hud.updateMovesCountText();
        foreach (var change in (Action[])[() => board.AddMovesLeft(5), board.reduceMoveCounter, () => board.AddMovesLeft(5)])
        {
            change();
            shown.Add(LevelScreen.Hud.ShownMoves);
        }
        Assert.Equal([14, 14, 19], shown);
    }

    [Fact]
    public void A_player_who_goes_away_finds_the_level_waiting()
    {
        var screen = new LevelScreen(level: 1);
        screen.World.SetFocus(false);
        screen.World.SetFocus(true);
        Assert.True(LevelScreen.Hud.SettingsPanel!.isPanelOpen);
    }

    [Fact]
    public void A_tap_ends_the_closing_sequence_for_its_forecast()
    {
        var screen = new LevelScreen(level: 1);
        UserProfile.CurrentLevel = 5;
        LevelScreen.Win();
        screen.WaitFor("tap_to_skip");
        screen.World.Input.Report(new PointerEvent(PointerPhase.Down, new Vector2(100, 100)));
        screen.World.Step();
        var board = LevelScreen.Board;
        screen.WaitFor("LevelComplete");
        Assert.Equal((board.Outcome.levelScoreIfSkip, board.Outcome.levelStarIfSkip), (LevelComplete.levData!.LevelScore, LevelComplete.levData.LevelStar));
        screen.World.Run(3);
        Assert.Null(GamePlay.instance);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(3600, false)]
    public void Leaving_a_level_shows_the_heart_that_it_costs(int infiniteSeconds, bool isShown)
    {
        var game = MapLoop.OnMap();
        UserProfile.instance!.InFinteLife(infiniteSeconds);
        game.Play(1);
        StackManager.instance.SpawnUIScreen("QuitConfirm-Level");
        Assert.Equal(isShown, MapLoop.Shows("img-life"));
    }

    [Fact]
    public void A_message_over_the_objective_popup_does_not_keep_it_open()
    {
        var screen = new LevelScreen(level: 1);
        LevelLauncher.PlayAgainAlone();
        screen.WaitFor("Level-Objective");
        screen.World.Run(1);
        StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg");
        screen.World.Run(3);
        StackManager.instance.OnBackButtonPressed(true);
        screen.WaitForBoard();
        Assert.Equal("GamePlay", LevelScreen.Top);
        Assert.All(LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!.Goals, static goal => Assert.True(goal.Icon!.Object.IsActiveInScene));
    }

    [Fact]
    public void A_message_over_the_closing_sequence_leaves_no_overlay_below_the_result()
    {
        var screen = new LevelScreen(level: 1);
        UserProfile.CurrentLevel = 5;
        LevelScreen.Win();
        screen.WaitFor("tap_to_skip");
        StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg");
        screen.WaitFor("LevelComplete");
        Assert.DoesNotContain(StackManager.instance.GameWindowStack, static window => window.Name == "tap_to_skip");
    }

    [Fact]
    public void More_moves_arrive_while_the_board_waits()
    {
        var screen = new LevelScreen(level: 1);
        int before = LevelScreen.Hud.moveCount;
        LevelScreen.Hud.IncreaseMoves(5);
        screen.World.Run(1.5);
        Assert.False(InputController.allowTouch);
        Assert.Equal(before, LevelScreen.Hud.moveCount);
        screen.World.Run(0.2);
        Assert.True(InputController.allowTouch);
        Assert.Equal($"{before + 5}", LevelScreen.Hud.txtMoves!.Text);
    }

    [Theory]
    [InlineData(true, "GamePlay")]
    [InlineData(false, "LevelFail")]
    public void The_first_answer_to_an_offer_of_moves_counts(bool isTaken, string window)
    {
        var screen = new LevelScreen(level: 1);
        var counters = LevelScreen.Board.Counters;
        int before = counters.moveCount;
        LevelScreen.Hud.OnGameRescueFinished(isTaken, isFromSpin: false);
        LevelScreen.Hud.OnGameRescueFinished(!isTaken, isFromSpin: false);
        screen.World.Run(3);
        Assert.Equal(window, LevelScreen.Top);
        Assert.Equal(isTaken ? before + 5 : before, counters.moveCount);
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1280, 720)]
    public void A_drag_on_the_board_is_a_move(int width, int height)
    {
        var screen = new LevelScreen(level: 2);
        screen.World.View.WindowSize = new Vector2(width, height);
        screen.World.Run(1);
        var moves = new MoveFinder(LevelScreen.Board);
        moves.Search(oneSpecialIsEnough: false);
        var move = moves.NormalMatchProbability[0];
        int before = LevelScreen.Hud.ShownMoves;
        screen.Drag(move.CurrentBlock._Block.Position, move.SwapingBlock!._Block.Position);
        screen.WaitForBoard();
        Assert.Equal(before - 1, LevelScreen.Hud.ShownMoves);
    }

    [Fact]
    public void Every_goal_gets_a_place_on_the_wall_and_counts_down_to_a_tick()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var hud = world.Spawn("Prefabs/UIScreeens/GamePlay").Get<GamePlayUI>()!;
        var board = BoardText.Build(world, "1 2 3");
        board.Rules.Open(Objective.Jelly);
        board.Rules.Open(Objective.Orders);
        board.Rules.Open(Objective.Score);
        board.Rules.targetScore = 50000;
        board.Counters.jellyCounter = 12;
        board.Rules.orderNo.AddRange([5, 7, 2, 3]);
        board.Rules.orderCounts.AddRange([18, 2, 30, 40]);
        hud.ShowLevel(board);
        var goals = hud.GoalPanel!.Get<ObjectivePanel>()!.Goals;
        Assert.Equal([12, 18, 2, 30, 40, 50000], goals.Select(goal => goal.Left));

        hud.ShowGoal(LevelGoal.Order(5), 17);
        hud.TickGoal(LevelGoal.Order(7));
        Assert.Equal(["12", "17", "", "30", "40", "50,000"], goals.Select(goal => goal.Number!.Text));
        Assert.Equal([false, false, true, false, false, false], goals.Select(goal => goal.IsMet));
    }

    [Fact]
    public void A_goals_number_lies_in_front_until_the_last_candy_has_arrived()
    {
        var screen = new LevelScreen(level: 1);
        var goal = LevelScreen.Hud.GoalPanel!.Get<ObjectivePanel>()!.Goals[0];
        LevelScreen.Hud.AwaitAtGoals(0.8f);
        screen.World.Run(0.5f);
        LevelScreen.Hud.AwaitAtGoals(0.8f);
        screen.World.Run(0.75f);
        Assert.True(goal.Number!.SortingOrder > 0);

        // It would shine through the veil of a window that opens later.
        screen.World.Run(1);
        Assert.Equal(0, goal.Number.SortingOrder);
    }

    [Fact]
    public void The_score_shows_from_the_first_move_on_and_begins_at_0_in_the_next_level()
    {
        var screen = new LevelScreen(level: 1);
        var score = screen.World.Find("txt-Score")!.Get<Label>()!;
        LevelScreen.Board.AddScore(567);
        Assert.Equal("0", score.Text);

        LevelScreen.Board.Outcome.ShouldUpdateScore = true;
        LevelScreen.Board.AddScore(1234000);
        Assert.Equal("1,234,567", score.Text);

        LevelLauncher.PlayAgainAlone();
        Assert.Equal("0", score.Text);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 1)]
    [InlineData(4, 0)]
    public void Only_the_ids_1_to_3_praise(int id, int words)
    {
        var screen = new LevelScreen(level: 1, isSeen: true);
        LevelScreen.Board.Start(LevelScreen.Board.showSatisfaction(id));
        Assert.Equal(words, ((string[])["Sweet", "Yummy", "Delicious"]).Count(word => screen.World.Find($"{word}(Clone)") is not null));
        Assert.Equal(0, screen.World.Log.ErrorCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_long_cascade_is_praised_unless_the_shuffle_notice_shows(bool isShuffling)
    {
        var screen = new LevelScreen(level: 1, isSeen: true);
        var board = LevelScreen.Board;
        (board.Move.matches, board.Work.shuffling) = (8, isShuffling);
        board.Start(board.afterMove(countMove: true, affected: true));
        Assert.Equal(isShuffling, screen.World.Find("Delicious(Clone)") is null);
    }

    [Fact]
    public void A_move_that_ends_under_the_open_drawer_shuts_the_gate_for_a_second()
    {
        var screen = new LevelScreen(level: 1);
        LevelScreen.Hud.SettingsPanel!.ActivateSettingsPanel();
        InputController.instance.DisableInput();
        LevelScreen.Board.Start(LevelScreen.Board.afterMove(countMove: true, affected: true));
        screen.World.Run(0.9);
        Assert.False(InputController.canInput);
        screen.World.Run(0.2);
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void The_player_sees_the_settled_board_for_a_moment_before_it_takes_input()
    {
        var screen = new LevelScreen(level: 1);
        Assert.InRange(screen.World.RealTime, 6.2, 6.4);
    }

    [Fact]
    public void Presses_do_not_shorten_the_opening()
    {
        var game = MapLoop.OnMap(furthest: 3);
        game.Choose(3);
        game.Press("btn-play");
        double pressed = game.World.Time - 0.6;
        while (GameProcess.instance?.introDone != true)
        {
            game.World.Input.ReportClick(new(30, 30));
            game.World.Run(0.1);
        }
        Assert.InRange(game.World.Time - pressed, 6.4, 6.9);
    }
}
