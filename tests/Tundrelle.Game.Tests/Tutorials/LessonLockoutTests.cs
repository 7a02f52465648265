using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Tutorials.View;

namespace Tundrelle.Game.Tests.Tutorials;

/// <summary>Whatever the player does during a lesson, the level and its controls are free afterwards.</summary>
public sealed class LessonLockoutTests
{
    private static readonly Vector2[] s_windows = [new(720, 1280), new(1280, 720), new(600, 1300), new(1000, 980)];

    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, Seed = 1 });

    public static TheoryData<string, int> SkipButtons =>
    [
        .. from script in LessonTrial.Scripts(ShippedContent.All)
           from step in LessonScript.Load(ShippedContent.All, script).Steps.Index()
           where step.Item.Skip is not null
           select (script, step.Index + 1),
    ];

    [Theory]
    [MemberData(nameof(SkipButtons))]
    public void Skipping_frees_the_level(string script, int step)
    {
        var trial = new LessonTrial(_world, script);
        trial.Walker.SkipsAt = step;
        Assert.Null(trial.Run());
        AssertLevelIsFree();
    }

    [Theory]
    [MemberData(nameof(LessonTests.Scripts), MemberType = typeof(LessonTests))]
    public void Wild_clicks_drags_keys_and_turns_of_the_window_neither_spoil_a_step_nor_lock_the_level(string script)
    {
        var trial = new LessonTrial(_world, script);
        LessonRunner? runner = null;
        LevelEvents.Current.Opened += board => runner = board.Get<LessonRunner>();
        var random = new Random(1);
        var last = Vector2.Zero;
        _world.Input.Up += pixel => last = pixel;
        while (runner is not { IsClosed: true } && _world.Time < 120)
        {
            var anywhere = _world.View.WindowSize * new Vector2(random.NextSingle(), random.NextSingle());
            switch (random.Next(12))
            {
                case 0: _world.View.WindowSize = s_windows[random.Next(s_windows.Length)]; break;
                case 1: _world.Input.Report(Key.Escape); break;
                case 2: Drag(anywhere, anywhere); break;
                case 3: Drag(anywhere, anywhere + new Vector2(random.Next(-90, 90), random.Next(-90, 90))); break;
                case 4 when GamePlayUI.instance.Object.GetAllBelow<Button>().FindAll(static button => button.Object.Name != "SkipBtn") is [_, ..] buttons:
                    var place = _world.View.ToPixel(buttons[random.Next(buttons.Count)].Object.Position);
                    Drag(place, place);
                    break;
                case > 8: Drag(last, last); break;
            }
            _world.Run(0.03);
        }
        trial.Run();
        Assert.False(trial.Hangs, $"it hangs in line {runner?.Open?.Step.Line}");
        Assert.Null(runner!.Failure);
        AssertLevelIsFree();
    }

    [Fact]
    public void A_second_click_on_the_taught_power_while_its_bar_slides_out_leaves_it_armed()
    {
        var trial = new LessonTrial(_world, "HelpSwapPower");
        var pressed = Vector2.Zero;
        _world.Input.Up += pixel => pressed = pixel;
        Assert.True(_world.RunUntil(static () => GamePlay.instance?.Powers.Armed is not null));
        _world.Run(0.18);
        Drag(pressed, pressed);
        Assert.Null(trial.Run());
    }

    [Fact]
    public void The_pressed_power_stays_alone_and_in_place_while_its_bar_slides_out()
    {
        var trial = new LessonTrial(_world, "HelpIceCubePower");
        var pressed = Vector2.Zero;
        _world.Input.Up += pixel => pressed = pixel;
        Assert.True(_world.RunUntil(static () => GamePlay.instance?.Powers.Armed is not null));
        _world.Run(0.1);
        var button = Assert.Single(GamePlayUI.instance.PowerPanelBottom!.powersList, static power => power.Object.Active);
        Assert.Equal(pressed.X, _world.View.ToPixel(button.Object.Position).X, 1f);
        Assert.Null(trial.Run());
        AssertLevelIsFree();
    }

    [Fact]
    public void A_recording_that_hides_the_power_bar_does_not_wait_for_a_press_on_it()
    {
        _world.Preferences.SetString("isVideoRecordEnabled", "true");
        var trial = new LessonTrial(_world, "HelpCountPower");
        Assert.Equal("step 1: the power has no button", trial.Run());
        Assert.False(trial.Hangs);
    }

    [Fact]
    public void The_swap_powers_lesson_goes_on_when_its_second_cell_is_picked_first()
    {
        var trial = new LessonTrial(_world, "HelpSwapPowerTwoPicks");
        Assert.True(_world.RunUntil(static () => GamePlay.instance?.Lesson is LessonRunner { Open.Step.Task: StepTask.PickWithPower }));
        var second = _world.View.ToPixel(GamePlay.instance!.CellAt(5, 3)!._Block.Position);
        Drag(second, second);
        Assert.Null(trial.Run());
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        _world.Input.Report(new PointerEvent(PointerPhase.Down, from));
        _world.Input.ReportDrop(to);
    }

    private void AssertLevelIsFree()
    {
        _world.Run(1);
        Assert.Null(_world.FindComponent<BlackBgHelp>());
        foreach (var button in GamePlayUI.instance.PowerPanelBottom!.powersList.Select(static power => power.Object).Append(_world.Find("btn-settings-main")!))
        {
            var pixel = _world.View.ToPixel(button.Position);
            Assert.True(button.IsActiveInScene && pixel == Vector2.Clamp(pixel, Vector2.Zero, _world.View.WindowSize), $"{button.Name} is out of view");
        }
    }
}
