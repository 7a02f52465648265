using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Ui;
using static Tundrelle.Game.Tests.Board.Powers.PowerBoard;

namespace Tundrelle.Game.Tests.Board.Powers;

public sealed class ArmingTests
{
    private const string Candies = "46:1 46:2 46:1 46:1\n46:3 46:1 46:4 46:5";

    [Theory]
    [InlineData(PowerId.PlusOne)]
    [InlineData(PowerId.Hammer)]
    [InlineData(PowerId.Swap)]
    [InlineData(PowerId.Bomb)]
    public void A_second_press_gives_the_power_back_and_the_next_swap_costs_its_move(int power)
    {
        var board = Read(Candies);
        int moves = board.Counters.moveCount;
        board.Press(power);
        Assert.Equal((power, 1), (board.Powers.Armed?.Id, Stock(power)));

        board.Press(power);
        Assert.Equal((null, 2, false), (board.Powers.Armed, Stock(power), PlayState.isPowerInUse));
        Assert.Equal(1, board.World.Preferences.GetInt("TotalPowersUsed"));

        board.Start(board.SwipeThisCandys(board.CellAt(1, 1)!, board.CellAt(0, 1)!, doCheckForMatch: true, doReswipe: true));
        board.Rest();
        Assert.Equal(moves - 1, board.Counters.moveCount);
    }

    [Theory]
    [InlineData("paused")]
    [InlineData("help")]
    [InlineData("gate")]
    [InlineData("another power")]
    [InlineData("lost")]
    public void A_press_at_the_wrong_moment_changes_nothing(string obstacle)
    {
        var board = Read(Candies);
        switch (obstacle)
        {
            case "paused": PlayState.SetPaused(board, true); break;
            case "help": PlayState.SetHelp(board, true); break;
            case "gate": InputController.instance.DisableInput(); break;
            case "another power": board.Press(PowerId.Hammer); break;
            case "lost": board.Outcome.gameOver = true; break;
        }
        board.Powers.Press(PowerId.Bomb);
        Assert.NotEqual(PowerId.Bomb, board.Powers.Armed?.Id);
        Assert.Equal(2, Stock(PowerId.Bomb));
    }

    [Fact]
    public void An_empty_stock_asks_for_a_purchase_unless_the_level_has_no_use_for_the_power_or_another_is_armed()
    {
        var board = Read(Candies);
        var wanted = new List<int>();
        LevelEvents.Current.PowerWanted += wanted.Add;
        foreach (int power in (int[])[PowerId.Bomb, PowerId.FillTray, PowerId.Rocket])
        {
            UserProfile.instance!.AddPowers(power, -2, PowerSetOperation.PowerUsed);
            board.Press(power);
        }
        board.Press(PowerId.Hammer);
        board.Press(PowerId.Bomb);
        Assert.Equal([PowerId.Bomb], wanted);

        board.Press(PowerId.Hammer);
        board.Powers.Press(PowerId.Bomb);
        board.Powers.Press(PowerId.Bomb);
        Assert.Equal([PowerId.Bomb, PowerId.Bomb], wanted);
    }

    [Theory]
    [InlineData("time is up", false, 2)]
    [InlineData("won", false, 2)]
    [InlineData("window closed", false, 2)]
    [InlineData("time is up", true, 1)]
    public void An_armed_power_returns_at_the_end_of_the_level_if_it_could_be_disarmed(string end, bool hasPicked, int stock)
    {
        var board = Read(Candies);
        board.Press(PowerId.Swap);
        if (hasPicked)
            board.Powers.Tap(board.CellAt(0, 0)!);
        switch (end)
        {
            case "time is up": board.Outcome.gameOver = true; board.World.Run(1); break;
            case "won": Array.Clear(board.Rules.objectives); board.Start(board.afterMove(countMove: true, affected: true)); break;
            case "window closed": board.World.Quit(); break;
        }
        Assert.Equal((null, stock, 1), (board.Powers.Armed, Stock(PowerId.Swap), board.Turn.PowerMultiplier));
    }

    [Theory]
    [InlineData(PowerId.Hammer)]
    [InlineData(PowerId.Swap)]
    [InlineData(PowerId.Bomb)]
    public void A_lesson_lends_its_power_and_a_second_press_leaves_it_armed(int power)
    {
        var board = Read(Candies);
        var lesson = new OpenLesson();
        (board.Lesson, board.Powers.Lesson) = (lesson, new PowerLesson(power));
        PlayState.SetHelp(lesson, true);
        board.Press(power);
        board.Press(power);
        Assert.NotNull(board.Powers.Armed);

        board.Use(power, (0, 0), (1, 3));
        Assert.Equal((2, 1), (Stock(power), board.World.Preferences.GetInt("TotalPowersUsed")));
        Assert.Equal(power == PowerId.Swap ? [LessonCue.PowerArmed, LessonCue.PowerPicked, LessonCue.PowerUsed] : [LessonCue.PowerArmed, LessonCue.PowerUsed], lesson);
    }
}
