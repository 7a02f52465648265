using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Tray;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Combo;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Tests.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Hud;

public class PowerComboTests
{
    private const string Button = "PowerComboButton";

    private readonly Video _video = new();
    private int _firstLevel = 1;

    private static GamePlay Board => LevelScreen.Board;

    private static PowerComboOffer Offer => LevelScreen.Hud.PowerCombo!;

    [Fact]
    public void The_first_combo_is_free_and_the_next_one_needs_a_video()
    {
        var game = Start();
        var reports = new RecordedReports();
        int moves = Board.Counters.moveCount;
        float place = PlaceOfPowers();

        Take(game);

        Assert.Equal(place, PlaceOfPowers());
        Assert.Equal((moves + 5, 0, 0), (Board.Counters.moveCount, Board.Counters.MovesMade, _video.Shown));
        Assert.True(Board.Counters.levelScore >= 12_000);
        Assert.True(Board.Session is { haveComboOnStart: true, ComboPowerUsed: true });
        Assert.False(Offer.PowerComboButton!.Active);
        Assert.Contains(reports, static report => report.StartsWith("combo_power_used_without_move_reduce"));

        Restart(game);
        Take(game);
        Assert.Equal((moves, 1), (Board.Counters.moveCount, _video.Shown));

        Offer.GrantPowerCombo();
        Offer.GrantPowerCombo();
        Board.Rest();
        Assert.Equal(moves + 5, Board.Counters.moveCount);
        Assert.Equal((2, 1), (game.World.Preferences.GetInt("TotalCombosUsed"), game.World.Preferences.GetInt("RevenueGeneratedPowerCount")));

        static float PlaceOfPowers() => LevelScreen.Hud.PowerPanelBottom!.Row!.Position.X;
    }

    [Theory]
    [InlineData(1, 5, true, true)]
    [InlineData(1, 6, true, false)]
    [InlineData(2, 1, true, false)]
    [InlineData(1, 1, false, false)]
    public void It_is_offered_from_its_level_on_five_times_a_session_while_there_is_a_video(int firstLevel, int number, bool hasVideo, bool isOffered)
    {
        var game = Start();
        _firstLevel = firstLevel;
        UserProfile.instance!.PowerComboPerSessionCount = number;
        _video.IsAvailable = hasVideo;

        Restart(game);

        Assert.Equal((isOffered, isOffered), (Offer.PowerComboButton!.Active, Board.Session.haveComboOnStart));
    }

    [Fact]
    public void A_video_that_has_gone_gives_a_message_and_nothing_else()
    {
        var game = Start();
        game.World.Preferences.SetInt("isShownFreeCombo", 1);
        _video.IsAvailable = false;

        game.Click(Button);

        Assert.Equal(("CommonPopup", 0, false), (LevelScreen.Top, _video.Shown, Board.Session.ComboPowerUsed));
    }

    [Fact]
    public void On_a_boss_level_it_fires_two_rockets()
    {
        Take(Start("mole"));

        Assert.Equal(84, BossElement.Of(Board)!.Health, 0.01);
    }

    [Fact]
    public void On_a_tray_level_it_fills_two_compartments()
    {
        var game = Start("tray");
        int before = Needed();

        Take(game);

        Assert.Equal(2 * TrayCover.Quarter, before - Needed());

        static int Needed() => Board.Cells.Sum(static cell => (cell.Cover as TrayCover)?.Needed ?? 0);
    }

    [Fact]
    public void A_tray_that_appears_in_play_does_not_change_the_offered_blast()
    {
        var game = Start();
        Board.Elements.Get<TrayElement>();

        Take(game);

        Assert.True(Board.Counters.levelScore >= 12_000);
    }

    [Fact]
    public void Without_a_target_it_still_adds_its_moves_and_lifts_the_veil()
    {
        var board = ElementBoard.Read("1 2 3\n2 3 1\n3 1 2", isSeen: true);
        board.Elements.Get<TrayElement>();
        int moves = board.Counters.moveCount;

        board.Start(board.Combo.Grant());
        board.World.Run(1);
        Assert.NotNull(board.Object.Find("GiftVeil(Clone)"));
        board.World.Run(2);

        Assert.Null(board.Object.Find("GiftVeil(Clone)"));
        Assert.Equal(moves + 5, board.Counters.moveCount);
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void Two_losses_with_a_combo_on_reduced_moves_make_it_eight_moves()
    {
        var game = Start();
        game.World.Preferences.SetInt("1_ReducedMoves", 2);
        for (int loss = 0; loss < 2; loss++)
        {
            Assert.Equal("+5", Offer.PowerCombo_MovesCount!.Text);
            Board.Session.ComboPowerUsed = true;
            Board.Session.Lose();
            game.WaitFor("LevelFail");
            Restart(game);
        }

        Assert.Equal(("+8", 8), (Offer.PowerCombo_MovesCount!.Text, Board.Combo.Moves));
    }

    [Theory]
    [InlineData("btn-combo-help")]
    [InlineData(Button)]
    public void The_help_shows_once_and_either_button_gives_the_board_back(string button)
    {
        var game = Start(knowsHelp: false);
        game.World.Run(2.5);
        Assert.True(Offer.Help!.IsShown && PlayState.isGamePaused);

        game.Click(button);
        Board.Rest();
        Assert.False(Offer.Help.IsShown || PlayState.isGamePaused || PlayState.isHelpOnScreen || InputController.instance.isHelpOn);

        Restart(game);
        game.World.Run(5);
        Assert.False(Offer.Help.IsShown);
    }

    [Fact]
    public void In_a_timed_level_the_help_promises_time()
    {
        var game = Start("time-candy", knowsHelp: false);
        Assert.True(game.World.RunUntil(static () => Offer.Help!.IsShown, 20));
        Assert.StartsWith("Extra time", MapLoop.TextOf("txt-words"));
    }

    [Fact]
    public void The_help_waits_for_a_move_that_begins_in_the_step_before_it()
    {
        int steps = 0;
        for (var first = Start(knowsHelp: false); !Offer.Help!.IsShown; steps++)
            first.World.Step();
        var game = Start(knowsHelp: false);
        // A drag takes two steps.
        for (; steps > 2; steps--)
            game.World.Step();

        var move = MatchIndicator.instance!.Moves.NormalMatchProbability[0];
        game.Drag(move.CurrentBlock._Block.Position, move.SwapingBlock!._Block.Position);
        Assert.False(Offer.Help!.IsShown);

        Assert.True(game.World.RunUntil(static () => Offer.Help!.IsShown, 20) && InputController.canInput);
    }

    [Fact]
    public void The_help_does_not_open_under_a_drag()
    {
        var game = Start(knowsHelp: false);
        var move = MatchIndicator.instance!.Moves.NormalMatchProbability[0];
        game.World.Input.Report(new PointerEvent(PointerPhase.Down, game.World.View.ToPixel(move.CurrentBlock._Block.Position)));
        game.World.Run(10);
        Assert.False(Offer.Help!.IsShown);

        int moves = Board.Counters.moveCount;
        game.World.Input.ReportDrop(game.World.View.ToPixel(move.SwapingBlock!._Block.Position));
        Assert.True(game.World.RunUntil(static () => Offer.Help!.IsShown, 20));
        Assert.Equal(moves - 1, Board.Counters.moveCount);
    }

    [Fact]
    public void After_the_help_an_idle_player_gets_a_hint()
    {
        var game = Start(knowsHelp: false, isSeen: true);
        game.World.Run(10);
        game.Click("btn-combo-help");

        Assert.True(game.World.RunUntil(static () => Board.Cells.Any(static cell => cell._Candy is { } candy && candy.Sprite.Stretch != Vector2.One), 5));
    }

    [Fact]
    public void No_move_is_possible_under_the_help_that_follows_a_free_booster()
    {
        var game = Start(knowsHelp: false);
        LevelEvents.Current.Started += static board => board.Session.powerDetails.Add(PowerDetails.Free(GameRewardType.Rainbow));
        LevelLauncher.PlayAgainAlone();
        Assert.True(game.World.RunUntil(static () => Offer.Help!.IsShown, 20));
        game.World.Run(2);
        Assert.True(Offer.Help!.IsShown && PlayState.isGamePaused);
    }

    private LevelScreen Start(string sample = "jam", bool knowsHelp = true, bool isSeen = false) => new(levelFile: ContentRoot.File($"levels/samples/{sample}.xml"), isSeen: isSeen, addFeature: () =>
    {
        LevelScreenEvents.Current.MovesVideo = _video;
        LevelScreenEvents.Current.SetUp += _ => FirebaseController.remoteConfig.power_combo_cap_level = _firstLevel;
        foreach (string kind in knowsHelp ? (string[])["", "Boss", "Cube"] : [])
            World.Current.Preferences.SetInt("ShownPowerComboHelp" + kind, 1);
    });

    private static void Take(LevelScreen game)
    {
        game.Click(Button);
        Board.Rest();
        game.World.Step();
    }

    private static void Restart(LevelScreen game)
    {
        LevelLauncher.PlayAgainAlone();
        game.WaitForBoard();
    }

    private sealed class Video : IMovesVideo
    {
        public bool IsAvailable { get; set; } = true;

        public int Shown { get; private set; }

        public void Show() => Shown++;
    }
}
