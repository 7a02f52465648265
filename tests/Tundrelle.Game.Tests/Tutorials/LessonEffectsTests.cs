using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Elements.PartyPack;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Tutorials.Running;

namespace Tundrelle.Game.Tests.Tutorials;

/// <summary>What single lessons do to the level, the HUD and the preferences.</summary>
public sealed class LessonEffectsTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, Seed = 1 });

    private static GamePlay Board => GamePlay.instance!;

    [Fact]
    public void The_first_party_pack_leaves_a_pink_upright_stripe()
    {
        Follow("HelpMatchNewGift");
        var prize = Board.CellAt(3, 3)!._Candy!;
        Assert.Equal((7, CandyKind.StripeUp), (prize.Color, prize.Kind));
    }

    [Fact]
    public void Party_packs_give_one_colour_bomb_after_a_second_swap_and_a_tap_on_the_lessons_cell()
    {
        Follow("HelpMatchNewGift");
        var prizes = new LessonPrizes(Board);
        var (taught, other) = (Board.CellAt(3, 3)!, Board.CellAt(3, 4)!);
        prizes.Notice(LessonCue.SwapBegan, other);
        prizes.Notice(LessonCue.Tapped, taught);
        prizes.Notice(LessonCue.SwapBegan, other);
        prizes.Notice(LessonCue.Tapped, other);
        Assert.Equal(SpecialType.StripeUp, prizes.Take()?.Special);
        prizes.Notice(LessonCue.Tapped, taught);
        Assert.Equal(SpecialType.ColorBomb, prizes.Take()?.Special);
        Assert.Null(prizes.Take());
    }

    [Fact]
    public void Boxes_open_to_red_doughnuts_only_until_the_second_step_shows()
    {
        var trial = new LessonTrial(_world, "HelpMatchDoubleCounter");
        var seen = new List<(int Forced, CandyKind Kind)>();
        trial.Walker.Acting += _ => seen.Add((Board.Forced.DoughnutColor, Board.CellAt(4, 3)!._Candy!.Kind));
        Assert.Null(trial.Run());
        Assert.Equal([(6, CandyKind.DoubleCounter), (0, CandyKind.Doughnut)], seen);
    }

    [Fact]
    public void The_cookie_breaker_is_taught_once()
    {
        Follow("HelpCookieManPower");
        Assert.Equal(1, _world.Preferences.GetInt("isCookieManHelpDisplayed"));
        Assert.Null(LevelEvents.Current.ChooseLesson!(Board));
    }

    [Fact]
    public void The_moles_lesson_leaves_the_health_bar_and_the_goals_at_their_size()
    {
        var trial = new LessonTrial(_world, "HelpBoss");
        trial.Walker.Pause = 5;
        List<float> goals = [];
        trial.Walker.Acting += step =>
        {
            // They pulse in the first step only, and again after the lesson.
            if (step == 2)
                goals.AddRange(GamePlayUI.instance.Object.FindBelow("row-objectives")!.Children.Select(static slot => slot.LocalScale.X));
        };
        Assert.Null(trial.Run());
        Assert.Equal([1, 1], goals);
        Assert.Equal(0.8f, GamePlayUI.instance.Object.FindBelow("bossObj")!.LocalScale.X, 0.001f);
    }

    [Fact]
    public void Three_in_a_row_hands_over_to_four_in_a_row()
    {
        var trial = new LessonTrial(_world, "HelpMatch3");
        int steps = 0;
        trial.Walker.Acting += step => steps = step;
        Assert.Null(trial.Run());
        Assert.Equal(3, steps);
    }

    [Theory]
    [InlineData("HelpBoss", 1, "3_6= 4_6=Jelly")]
    [InlineData("HelpBoss", 2, "3_6= 4_6=")]
    [InlineData("HelpWorm", 2, "5_0=big_worm_wraper_2 6_0=")]
    [InlineData("HelpWorm", 3, "5_0= 6_0=")]
    public void A_step_changes_the_pictures_of_cells_that_keep_their_layers(string script, int step, string pictures)
    {
        var trial = new LessonTrial(new World(new WorldOptions { Content = ShippedContent.All, Seed = 1, Headless = false }), script);
        string? seen = null;
        trial.Walker.Acting += number => seen = number != step ? seen : string.Join(' ',
            from cell in Board.Cells
            where cell.JellyLayers > 0 && pictures.Contains($"{cell._RowID}_{cell._ColumnID}", StringComparison.Ordinal)
            select $"{cell._RowID}_{cell._ColumnID}={Path.GetFileName(cell._BlockInnerSprite!.PictureName)}");
        Assert.Null(trial.Run());
        Assert.Equal(pictures, seen);
    }

    [Theory]
    [InlineData(0.1f, 2)]
    [InlineData(1, 3)]
    public void The_jars_second_step_can_be_skipped_only_when_the_swap_came_before_the_button(float firstPause, int stepsSeen)
    {
        var trial = new LessonTrial(_world, "HelpPretzelJar");
        (trial.Walker.Pause, trial.Walker.SkipsAt) = (firstPause, 2);
        int steps = 0;
        trial.Walker.Acting += step => (steps, trial.Walker.Pause) = (step, 1);
        Assert.Null(trial.Run());
        Assert.Equal(stepsSeen, steps);
    }

    private void Follow(string script) => Assert.Null(new LessonTrial(_world, script).Run());
}
