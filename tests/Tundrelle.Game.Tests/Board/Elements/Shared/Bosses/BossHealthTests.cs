using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Bosses;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class BossHealthTests
{
    [Theory]
    [InlineData(1, 97)]
    [InlineData(2, 100)]
    public void Candies_of_a_boss_colour_hurt_when_they_arrive(int color, double left)
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { Colors = [new(color, 2)] });
        board.Swap("0 2", "1 2");
        board.World.Run(0.8);
        Assert.Equal(100, board.Mole().Health);
        Assert.Equal(100 - left, board.Mole().TotalReducedMoleHealth);

        board.World.Run(0.7);
        Assert.Equal(left, board.Mole().Health);
    }

    [Fact]
    public void Candies_that_hurt_the_boss_gather_badges()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { Colors = [.. Enumerable.Range(1, 5).Select(static color => new WeightedId(color, 2))] });
        board.AddCountInAdjacents([board.At("0 0"), board.At("0 1")], isFromSwiped: true);
        Assert.Contains(board.Cells, static cell => cell._Candy is { Count: > 0 });
    }

    [Fact]
    public void A_badge_raises_the_score_of_a_candy_but_not_its_damage()
    {
        var board = MoleBoard.Read();
        var cell = board.At("0 0");
        cell._Candy!.Count = 3;
        board.collectAnim(cell);
        Assert.Equal((1.0, 20), (board.Mole().TotalReducedMoleHealth, board.Counters.levelScore));
    }

    [Fact]
    public void The_last_move_wins_with_blows_that_are_still_in_the_air()
    {
        // Three thirds must leave nothing.
        var board = MoleBoard.Read(MoleBoard.Tame with { Health = 6 }, moves: 1);
        double defeatedAt = 0;
        board.Mole().Defeated += () => defeatedAt = board.World.Time;
        board.Swap("0 2", "1 2");
        board.Rest();

        Assert.Equal((true, false), (board.Outcome.askedOnce, board.Outcome.gameOver));
        Assert.InRange(board.World.Time - defeatedAt, BossElement.FallSeconds, 20);
        Assert.False(board.Mole().Attracts(1));
    }

    [Fact]
    public void A_lost_level_leaves_no_stun_even_when_blows_land_late()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { Health = 20 }, moves: 1);
        board.Swap("0 2", "1 2");
        board.Rest();
        board.Mole().TotalReducedMoleHealth += 8;
        board.Mole().reduceMoleHealth(8);
        Assert.Equal((true, 62.0, false), (board.Outcome.gameOver, board.Mole().Health, board.Mole().IsStunned));
    }

    [Fact]
    public void A_rocket_of_a_power_stuns_and_scores_but_counts_no_move()
    {
        var board = MoleBoard.Read();
        board.Start(board.Mole().OnRocketPopPower());
        Assert.False(InputController.canInput);
        board.Rest();
        Assert.Equal((92.0, true, 2000, 0), (board.Mole().Health, board.Mole().IsStunned, board.Counters.levelScore, board.Counters.MovesMade));
    }

    [Fact]
    public void A_blow_between_two_moves_can_win_the_level_once()
    {
        var board = MoleBoard.Read();
        board.Mole().reduceMoleHealth(94);
        board.Mole().reduceMoleHealth(8);
        board.Mole().reduceMoleHealth(8);
        Assert.Equal((0.0, 5000), (board.Mole().Health, board.Counters.levelScore));
        Assert.True(board.World.RunUntil(() => board.Outcome.askedOnce, 10));
    }

    [Theory]
    [InlineData(new[] { 3 }, new[] { 3, 6, 9, 12, 15, 18, 21, 24 })]
    [InlineData(new[] { 4, 9, 12 }, new[] { 4, 9, 12, 24 })]
    [InlineData(new[] { 0, 5 }, new int[0])]
    public void The_last_entry_of_a_schedule_is_an_interval(int[] entries, int[] attacks)
    {
        var schedule = new AttackSchedule(entries);
        var made = new List<int>();
        foreach (int move in Enumerable.Range(1, 24).Where(schedule.IsDue))
        {
            made.Add(move);
            schedule.Use(move);
        }
        Assert.Equal(attacks, made);
    }

    [Theory]
    [InlineData(0.3, "1 %")]
    [InlineData(42.5, "42 %")]
    [InlineData(0, "0 %")]
    public void The_bar_rounds_but_shows_no_living_boss_at_zero(double health, string text) => Assert.Equal(text, BossHealthBar.TextOf(health));

    [Fact]
    public void Each_boss_colour_has_a_slot()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { Colors = [new(3, 2), new(1, 2)] });
        Assert.Equal([(Objective.FirstBoss, "Candy_3", 0), (Objective.FirstBoss, "Candy_1", 0)], board.Goals.Listed);
    }

    [Fact]
    public void The_slot_of_a_boss_colour_shows_the_candy_that_the_theme_puts_on_the_board()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { Colors = [new(2, 2)] });
        NowPlaying.IsThemeEpisode = true;
        Assert.Equal("christmas/Candy_2_T", Assert.Single(board.Goals.Listed).Picture);
    }
}
