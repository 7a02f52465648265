using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Elements.CandyBag;
using Tundrelle.Game.Board.Elements.IceCream;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Board.Elements.Snow;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;

namespace Tundrelle.Game.Tests.Tutorials;

/// <summary>The lessons in which an element has a turn: it does what the words say.</summary>
public sealed class ElementLessonTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, Seed = 1 });

    private static GamePlay Board => GamePlay.instance!;

    [Fact]
    public void The_machine_makes_an_ice_cream_for_the_lesson_and_then_the_levels_fixed_one()
    {
        var seen = Watch("HelpIceCreamFiller", static () => CellsWith<IceCreamPiece>());
        Assert.Equal(["", "5_4", "5_4", "5_2"], seen);
    }

    [Fact]
    public void The_machines_step_shows_before_the_ice_cream_lands_but_cannot_be_closed_yet()
    {
        _ = new LessonTrial(_world, "HelpIceCreamFiller");
        Assert.True(_world.RunUntil(static () => GamePlay.instance?.Counters.MovesMade == 1, 30));
        _world.RunUntil(static () => false, 2);
        var runner = (LessonRunner)Board.Lesson!;
        Assert.NotNull(runner.Overlay!.Object.FindBelow("HelpText"));
        Assert.Equal("", CellsWith<IceCreamPiece>());
        Assert.Null(runner.Open);
    }

    [Fact]
    public void The_yeti_freezes_row_six_and_all_of_it_has_melted_before_the_last_words()
    {
        var seen = Watch("HelpYeti", static () => Board.Cells.Where(static cell => cell.Cover is SnowCover).Select(static cell => cell._RowID).ToArray());
        Assert.Empty(seen[0]);
        Assert.Equal(Enumerable.Repeat(6, 9), seen[1]);
        Assert.NotEmpty(seen[^2]);
        Assert.Empty(seen[^1]);
    }

    [Fact]
    public void An_idle_player_is_shown_a_move_while_the_yetis_lesson_leaves_the_choice_to_him()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All, Seed = 1, Headless = false });
        var trial = new LessonTrial(world, "HelpYeti");
        Assert.True(world.RunUntil(static () => GamePlay.instance?.Lesson is LessonRunner { Open.Step.Task: StepTask.FreeMoves }));
        trial.Walker.Enabled = false;
        Assert.True(world.RunUntil(static () => Board.Cells.Any(static cell => cell._Candy is { } candy && candy.Sprite.Stretch != Vector2.One), 10));
    }

    [Fact]
    public void The_last_step_about_balloons_lights_those_that_are_left()
    {
        var (lit, balloons) = Watch("HelpMatchSixLayers", static () => (
            ((LessonRunner)Board.Lesson!).Open!.Lit,
            Board.Cells.Where(static cell => cell._BlockType.Value is >= 15 and <= 17 or >= 33 and <= 35).ToHashSet()))[^1];
        Assert.NotEmpty(lit);
        Assert.True(lit.SetEquals(balloons));
    }

    [Fact]
    public void The_small_yeti_lands_beside_the_match_and_jumps_to_the_middle_before_his_card()
    {
        var seen = Watch("HelpSmallYeti", static () => CellsWith<SmallYetiPiece>());
        Assert.Equal(["", "6_4", "6_4"], seen[..3]);
        Assert.Matches("^[34]_[34]$", seen[3]);
        Assert.InRange(Board.All<SmallYetiPiece>()[0].Health, 1, SmallYetiPiece.FullHealth - 2);
    }

    [Fact]
    public void The_candy_bag_sinks_into_each_match()
        => Assert.Equal(["3_3", "4_3", "5_2"], Watch("HelpCandyBag", static () => CellsWith<CandyBagPiece>()));

    [Fact]
    public void The_worm_heals_the_mole_and_a_rocket_afterwards_does_not_count_it_again()
    {
        var health = Watch("HelpWorm", static () => BossElement.Of(Board)!.Health);
        Assert.True(health[3] > health[2]);
        var mole = BossElement.Of(Board)!;
        Assert.True(mole.isWarmHit);
        Board.Start(mole.OnRocketPopPower());
        Assert.True(_world.RunUntil(() => mole.Health < health[3], 10));
        Assert.False(mole.isWarmHit);
    }

    private static string CellsWith<T>()
        => string.Join(' ', Board.Cells.Where(static cell => cell._Candy?.Piece is T).Select(static cell => $"{cell._RowID}_{cell._ColumnID}"));

    /// <summary>Follows the lesson to its end, and looks at the board before each step is done.</summary>
    private List<T> Watch<T>(string script, Func<T> look)
    {
        var trial = new LessonTrial(_world, script);
        List<T> seen = [];
        trial.Walker.Acting += _ => seen.Add(look());
        Assert.Null(trial.Run());
        return seen;
    }
}
