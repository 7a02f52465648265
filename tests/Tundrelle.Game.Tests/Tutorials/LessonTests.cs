using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Tutorials.View;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Tutorials;

public sealed class LessonTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, Seed = 1 });

    public static TheoryData<string> Scripts => [.. LessonTrial.Scripts(ShippedContent.All)];

    private static GamePlay Board => GamePlay.instance!;

    private static LessonRunner? Runner => Board.Lesson as LessonRunner;

    [Theory]
    [MemberData(nameof(Scripts))]
    public void Every_script_is_followed_to_its_end_and_no_box_hides_a_lit_cell(string script)
    {
        // Shown, because the exits and teleports on the board's frame want their room too.
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, Seed = 1 });
        var trial = new LessonTrial(world, script);
        var hidden = new List<string>();
        trial.Walker.Acting += step =>
        {
            foreach (var size in new Vector2[] { new(1280, 720), new(720, 1280) })
            {
                world.View.WindowSize = size;
                var overlay = Runner!.Overlay!;
                overlay.Tick();
                hidden.AddRange(
                    from box in overlay.Object.Children
                    where box.Name.EndsWith("(Clone)", StringComparison.Ordinal) && box.Get<LessonVeil>() is null
                    from cell in Runner.Open!.Lit
                    where box.Rect!.Contains(box.ToLocal(cell._Block.Position).AsVector2())
                    select $"step {step} at {size}: {cell._Block.Name}");
            }
        };
        Assert.Null(trial.Run());
        Assert.Empty(hidden);
    }

    [Theory]
    [InlineData("HelpMatch4")]
    [InlineData("HelpBoss")]
    [InlineData("HelpBigBomb")]
    public void The_veil_spares_the_lit_cells_and_covers_all_others(string script)
    {
        var trial = new LessonTrial(_world, script);
        int seen = 0;
        trial.Walker.Acting += step =>
        {
            var veil = Runner!.Overlay!.Object.GetBelow<LessonVeil>()!;
            foreach (var cell in Board.Cells.Where(static cell => cell._BlockType.HasGround))
            {
                var centre = veil.Object.ToLocal(cell._Block.Position).AsVector2();
                Assert.Equal(Runner.Open!.Lit.Contains(cell), !veil.Shade!.Quads.Any(quad => Covers(quad, centre)));
            }
            seen++;
        };
        Assert.Null(trial.Run());
        Assert.NotEqual(0, seen);
    }

    [Theory]
    [InlineData("HelpMatch4", 1, 2, 0)]
    [InlineData("HelpMatch4", 2, 2, 1)]
    [InlineData("HelpMatchEgg", 1, 2, 0)]
    [InlineData("HelpMatchEgg", 2, 3, 1)]
    [InlineData("HelpMatchOnePlus", 1, 1, 0)]
    public void Skipping_leads_to_the_card_or_the_end_and_costs_no_move(string script, int at, int steps, int moves)
    {
        var trial = new LessonTrial(_world, script);
        int seen = 0;
        trial.Walker.SkipsAt = at;
        trial.Walker.Acting += step => seen = step;
        Assert.Null(trial.Run());
        Assert.Equal((steps, moves), (seen, Board.Counters.MovesMade));
    }

    [Theory]
    [InlineData("HelpMatchLT", 0.6)]
    [InlineData("HelpMatchSixLayers", 0.5)]
    [InlineData("HelpMatchOnePlus", 0)]
    [InlineData("HelpSwapPower", 1)]
    [InlineData("HelpCountPower", 0)]
    public void The_last_words_stay_for_a_moment_after_ok_or_the_powers_use(string script, double seconds)
    {
        var trial = Open(script);
        trial.Walker.Enabled = true;
        Assert.True(_world.RunUntil(static () => Runner!.Open is { } open && open.Step == Runner.Script.Steps[^1]));
        var words = Runner!.Overlay!.Object.Children.Last(static box => box.FindBelow("btnPurple") is not null);
        if (Runner.Open!.Step.Ok is null)
        {
            Assert.True(_world.RunUntil(static () => Runner!.Open is null));
        }
        else
        {
            trial.Walker.Enabled = false;
            _world.Run(1);
            Press(words.FindBelow("btnPurple")!);
        }
        double before = _world.Time;
        Assert.True(_world.RunUntil(() => words.Get<OpacityGroup>() is { IsInteractable: false } || words.IsDestroyed, 5));
        Assert.Equal(seconds, _world.Time - before, 0.05);
    }

    [Fact]
    public void The_skip_button_rests_until_the_next_step_is_open()
    {
        var trial = Open("HelpMatch4");
        trial.Walker.Enabled = true;
        Assert.True(_world.RunUntil(static () => Board.Counters.MovesMade == 1 && Runner!.IsBoardStill && InputController.canInput));
        trial.Walker.Enabled = false;
        var skip = Runner!.Overlay!.SkipButton!.Object;
        _world.Run(1);
        Press(skip);
        Assert.NotNull(Runner);
        Assert.True(_world.RunUntil(static () => Runner!.Open is not null));
        Press(skip);
        Assert.True(_world.RunUntil(static () => Runner is null, 2));
    }

    [Fact]
    public void The_taught_powers_bar_comes_after_a_second()
    {
        var trial = new LessonTrial(_world, "HelpSwapPower");
        trial.Walker.Enabled = false;
        Assert.True(_world.RunUntil(static () => GamePlay.instance is not null && Runner?.Overlay?.Object.FindBelow("HelpText") is not null));
        var place = GamePlayUI.instance.PowerPanelBottom!.Object.Rect!;
        _world.Run(0.9);
        Assert.Equal(-170, place.AnchoredPosition.Y, 1f);
        _world.Run(0.6);
        Assert.Equal(4, place.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void Nothing_is_skipped_while_nobody_watches()
    {
        Assert.Null(new LessonTrial(_world, "HelpMatch4").Run());
        Assert.Equal(2, Board.Counters.MovesMade);
    }

    [Fact]
    public void A_step_takes_no_other_swap_and_no_other_tap()
    {
        Open("HelpMatchLT");
        ulong before = StateHash.Of(Board);
        foreach (var cell in Board.Cells.Where(static cell => cell._BlockType.IsPlayable && cell._RowID < 4))
        {
            Drag(cell, cell);
            if (cell._RightAdjacentBlock is { } right)
                Drag(cell, right);
        }
        Assert.Equal(before, StateHash.Of(Board));
        Assert.NotNull(Runner!.Open);
    }

    [Fact]
    public void The_colour_bomb_takes_the_lessons_colours_and_the_lesson_is_not_given_again()
    {
        var trial = new LessonTrial(_world, "HelpMatch5");
        int color = 0;
        trial.Walker.Acting += _ => color = Board.CellAt(4, 3)!._Candy!.Color;
        Assert.Null(trial.Run());
        Assert.Equal(7, color);
        Assert.Empty(Board.Forced.BombColors);
        Assert.True(Board.isHelpLevel());
        Assert.Null(LevelEvents.Current.ChooseLesson!(Board));
    }

    [Fact]
    public void A_step_that_cannot_be_done_ends_the_lesson_and_frees_the_board()
    {
        var trial = new LessonTrial(_world, "HelpMatch4");
        LevelEvents.Current.Started += static board => board.CellAt(2, 4)!._Candy!.Look = CandyLook.Ghost;
        Assert.Equal("step 1: the swap would not make its match", trial.Run());
        Assert.False(trial.Hangs);
    }

    [Fact]
    public void Boosters_wait_for_the_end_of_the_lessons_last_move()
    {
        var trial = new LessonTrial(_world, "HelpMatchMixture");
        var booster = PowerDetails.Free(GameRewardType.Rainbow);
        LevelEvents.Current.Started += board => board.Session.powerDetails.Add(booster);
        int? placedAfter = null;
        LevelEvents.Current.ShowFreeBooster = (_, _) =>
        {
            placedAfter = Board.Counters.MovesMade;
            return false;
        };
        Assert.Null(trial.Run());
        Assert.Equal((1, false), (placedAfter, booster.isGetFreePower));
    }

    [Fact]
    public void A_level_that_is_left_takes_its_lesson_along()
    {
        Open("HelpMatchEgg");
        Assert.True(PlayState.isHelpOnScreen);
        var booster = PowerDetails.Free(GameRewardType.Rainbow);
        Board.Session.powerDetails.Add(booster);
        GamePlayUI.instance.ResetLevel();
        _world.Run(3);
        Assert.Null(_world.Find("HelpMatchEgg"));
        Assert.False(PlayState.isHelpOnScreen || InputController.instance.isHelpOn);
        Assert.True(booster.isGetFreePower);
    }

    [Fact]
    public void A_power_is_lent_and_free_moves_are_free()
    {
        const string Script = """
            <lesson>
              <step power="2" hand="0" text="ok" hudPulse="Objective-Root" />
              <step use="3_3" hand="0" text="ok" />
              <step until="MoveEnded" />
              <step after="MoveEnded" text="ok" ok="0.5" />
            </lesson>
            """;
        GameStart.Begin(_world, new StartOptions(Level: 18, Unlock: 18));
        var runner = new LessonRunner(new LessonEntry("test"), LessonScript.Read(_world.Content, "test", Script, "test"));
        LevelEvents.Current.ChooseLesson = board => (LessonRunner)board.Object.Add(runner);
        var walker = new SceneObject(_world).Add<LessonWalker>();
        walker.Object.KeepAcrossScenes();
        Assert.True(_world.RunUntil(() => runner.Open is not null));
        int stock = UserProfile.instance!.GetPowerCount(PowerId.Hammer);
        Assert.True(_world.RunUntil(() => runner.IsClosed), $"it hangs in line {runner.Open?.Step.Line}. {walker.Faults.FirstOrDefault()}");
        Assert.Empty(walker.Faults);
        Assert.Equal((null, 2, stock), (runner.Failure, Board.Counters.MovesMade, UserProfile.instance.GetPowerCount(PowerId.Hammer)));
        Assert.Equal(Vector3.One, GamePlayUI.instance.GoalPanel!.LocalScale);
    }

    [Theory]
    [InlineData("""<step swap="1_1" />""", "takes 2 cells")]
    [InlineData("""<step tap="1_1" hnad="0" />""", "no attribute 'hnad'")]
    [InlineData("""<step tap="1_1" skip="card" />""", "no step is called 'card'")]
    [InlineData("""<step lit="1_1" text="ok" />""", "expected a step with")]
    [InlineData("""<step tap="1_1"><force luck="1" /></step>""", "no attribute 'luck'")]
    public void A_faulty_script_is_refused_with_its_line(string step, string words)
    {
        var fault = Assert.Throws<LessonException>(() => LessonScript.Read(_world.Content, "test", $"<lesson>\n{step}</lesson>", "test")).Fault;
        Assert.Contains(words, fault.Text);
        Assert.Equal(2, fault.Line);
    }

    [Fact]
    public void A_fault_in_the_table_of_lessons_is_logged_and_the_levels_open_without_them()
    {
        using var files = new TemporaryFiles(("LessonLevels.xml", "<lessons>\n<lesson levl='1' script='HelpMatch4' />\n</lessons>"));
        var world = new World(new WorldOptions { Content = new GameContent { Files = files.Library } });
        string log = "";
        world.Log.Sink = line => log += line;
        Lessons.AddTo(world);
        GameProcess.Begin(world, LevelDocument.OfSide(9), "test");
        Assert.True(world.RunUntil(static () => PlayersTurn.IsNow, 20), $"{PlayersTurn.Hindrances}");
        Assert.Contains("no attribute 'levl'", log);
    }

    /// <summary>Runs up to the first step, with the walker switched off.</summary>
    private LessonTrial Open(string script)
    {
        var trial = new LessonTrial(_world, script);
        trial.Walker.Enabled = false;
        Assert.True(_world.RunUntil(static () => GamePlay.instance is not null && Runner?.Open is not null));
        return trial;
    }

    private void Press(SceneObject button)
    {
        _world.Input.ReportClick(_world.View.ToPixel(button.Position));
        _world.RunUntil(static () => false, 0.02);
    }

    private void Drag(BlockManager from, BlockManager to)
    {
        _world.Input.Report(new PointerEvent(PointerPhase.Down, _world.View.ToPixel(from._Block.Position)));
        _world.Input.ReportDrop(_world.View.ToPixel(to._Block.Position));
        _world.Run(0.5);
    }

    private static bool Covers(Quad quad, Vector2 point)
    {
        Vector2[] corners = [quad.A, quad.B, quad.C, quad.D];
        float[] sides = [.. corners.Select((corner, i) => Cross(corners[(i + 1) % 4] - corner, point - corner))];
        return Array.TrueForAll(sides, static side => side > -0.1f) || Array.TrueForAll(sides, static side => side < 0.1f);
    }

    private static float Cross(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;
}
