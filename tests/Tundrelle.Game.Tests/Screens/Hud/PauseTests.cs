using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Screens.Rescue;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Hud;

/// <summary>Nobody resumes a level that somebody else has paused. A timed level shows it: its seconds stand still.</summary>
public class PauseTests
{
    [Theory]
    [InlineData("drawer")]
    [InlineData("offer")]
    [InlineData("banner")]
    public void A_message_leaves_the_level_to_whoever_else_has_paused_it(string pause)
    {
        var game = MapLoop.OnMap();
        game.Play(1);
        var board = LevelScreen.Board;
        (board.Rules.mode, board.Counters.totalMoves, board.Counters.timeCounter) = (LevelMode.Time, -1, 90);
        board.startTimer();
        if (pause == "drawer")
            LevelScreen.Hud.SettingsPanel!.ActivateSettingsPanel();
        else
            board.Outcome.gameOver = true;
        if (pause == "offer")
            game.WaitForInput(LostLevel.Offer);
        else
            game.World.Run(0.2);
        int seconds = board.Counters.timeCounter;

        StackManager.instance.ShowMessage("txt_note", "msg_internet");
        game.World.Run(0.5);
        StackManager.instance.OnBackButtonPressed(true);
        game.World.Run(2.2);
        Assert.NotEqual("CommonPopup", LevelScreen.Top);
        Assert.Equal((true, seconds), (PlayState.isGamePaused, board.Counters.timeCounter));
    }

    [Fact]
    public void A_message_that_opens_during_a_move_can_be_closed_after_it()
    {
        var game = new LevelScreen();
        InputController.instance.DisableInput();
        StackManager.instance.ShowMessage("txt_note", "msg_internet");
        LevelScreen.Board.Start(LevelScreen.Board.afterMove(countMove: true, affected: true));

        game.Click("btn-close");
        game.WaitForBoard();
    }

    [Fact]
    public void A_shuffle_that_follows_a_press_on_an_empty_power_waits_for_its_window()
    {
        var game = new LevelScreen(levelFile: ContentRoot.File("levels/samples/box.xml"));
        var board = LevelScreen.Board;
        UserProfile.instance!.AddPowers(PowerId.PlusOne, -2, PowerSetOperation.PowerUsed);
        board.Powers.Press(PowerId.PlusOne);
        board.Start(board.ShuffleBoard());
        game.World.Run(9);
        Assert.Equal(("PowerPurchase_Gameplay", 0), (LevelScreen.Top, board.Work.Shuffles));

        game.PressBack();
        Assert.True(game.World.RunUntil(() => board.Work.Shuffles == 1, 2));
        game.WaitForBoard();
    }

    [Fact]
    public void No_hint_shows_on_a_paused_board()
    {
        var world = new LevelScreen(level: 24, isSeen: true).World;
        Assert.True(world.RunUntil(HasHint, 10));

        LevelScreen.Hud.SettingsPanel!.ActivateSettingsPanel();
        world.Run(0.5);
        Assert.False(world.RunUntil(HasHint, 15));

        LevelScreen.Hud.SettingsPanel!.DeactivateSettingsPanel();
        Assert.True(world.RunUntil(HasHint, 10));
    }

    private static bool HasHint() => LevelScreen.Board.Cells.Any(static cell => cell._Candy is { Sprite.Tilt: not 0 });
}
