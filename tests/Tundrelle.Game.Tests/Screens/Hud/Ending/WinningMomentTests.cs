using System.Globalization;
using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Hud.Ending;
using Tundrelle.Game.Screens.Hud.Goals;

namespace Tundrelle.Game.Tests.Screens.Hud.Ending;

public class WinningMomentTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(30)]
    public void Remaining_moves_run_out_while_the_score_rises_to_what_it_is(int moves)
    {
        var screen = new LevelScreen(level: 1, isSeen: true);
        var (board, hud) = (LevelScreen.Board, LevelScreen.Hud);
        board.Outcome.ShouldUpdateScore = true;
        board.SetMoves(moves);
        board.AddScore(3015);
        board.AddScore(moves * 10000);
        hud.PayMoves(moves, 3015, 0.8f);
        Assert.Equal("3,015", hud.txtScore!.Text);
        int shown = moves;
        for (int step = 0; step < 48; step++)
        {
            screen.World.Step();
            Assert.InRange(hud.ShownMoves, 0, shown);
            shown = hud.ShownMoves;
        }
        screen.World.Run(0.05);
        Assert.Equal(0, shown);
        Assert.Equal((3015 + moves * 10000).ToString("N0", CultureInfo.InvariantCulture), hud.txtScore.Text);
        Assert.Equal(0, screen.World.Log.ErrorCount);
    }

    [Fact]
    public void The_counter_holds_the_moves_left_until_they_become_specials()
    {
        var screen = new LevelScreen(level: 12, isSeen: true);
        var hud = LevelScreen.Hud;
        LevelScreen.Board.SetMoves(9);
        LevelScreen.Win();
        Assert.True(screen.World.RunUntil(() => hud.ShownMoves < 8, 60));
        Assert.NotNull(screen.World.Find("tap_to_skip"));
        screen.World.Run(1);
        Assert.Equal(0, hud.ShownMoves);
    }

    [Fact]
    public void A_won_level_closes_at_one_pace()
    {
        var screen = new LevelScreen(level: 12);
        LevelScreen.Board.SetMoves(9);
        LevelScreen.Win();
        var paces = new HashSet<float> { 1 };
        Assert.True(screen.World.RunUntil(() => paces.Add(screen.World.TimeScale) && paces.Count > 2 || LevelScreen.Top == "LevelComplete", 60));
        Assert.Equal([1, 1.3f], paces.Order());
    }

    [Fact]
    public void The_goals_of_the_popup_arrive_with_their_full_numbers_before_it_closes()
    {
        var screen = new LevelScreen(level: 1, isSeen: true);
        LevelScreen.Hud.ShowGameObjective();
        screen.World.Run(0.1);
        var goals = screen.World.Find("row-goals")!.Children.Select(static goal => goal.Get<ObjectiveSlot>()!).ToList();
        Assert.All(goals, static goal => Assert.False(goal.Icon!.Enabled));
        screen.World.Run(2.5);
        Assert.NotEmpty(goals);
        Assert.All(goals, static goal =>
        {
            Assert.True(goal.Icon!.Enabled && goal.Number!.Enabled);
            Assert.Equal(1, goal.Icon.Alpha);
            Assert.Equal(goal.Left.ToString("N0", CultureInfo.InvariantCulture), goal.Number.Text);
        });
    }

    /// <summary>Joined and combining scripts would fall apart.</summary>
    [Theory]
    [InlineData("Level complete!", 14)]
    [InlineData("Уровень пройден!", 15)]
    [InlineData("レベルクリア！", 7)]
    [InlineData("اكتمل المستوى!", 0)]
    [InlineData("स्तर पूरा!", 0)]
    public void Letters_hop_one_by_one_where_a_script_allows_it(string words, int letters)
    {
        var world = new World(new WorldOptions { Content = TestContent.All, Headless = false });
        var banner = new SceneObject(world, "banner") { Active = false };
        banner.Add<Rectangle>().Size = new Vector2(470, 130);
        var text = banner.Add<Label>();
        text.Text = words;
        banner.Add<LetterWave>().Text = text;
        banner.Active = true;
        world.Run(0.5);
        Assert.Equal(letters == 0, text.Enabled);
        Assert.Equal(2 * letters, banner.Children.Count);
        Assert.Equal(banner.Children.Take(letters).Select(static letter => letter.LocalPosition.X).Order(), banner.Children.Take(letters).Select(static letter => letter.LocalPosition.X));
    }
}
