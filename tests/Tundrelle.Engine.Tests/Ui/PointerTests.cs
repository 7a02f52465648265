using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Ui;

public class PointerTests
{
    private readonly World _world = new();
    private readonly SceneObject _canvas;
    private readonly SceneObject _window;
    private readonly Button _button;
    private int _clicks;

    public PointerTests()
    {
        _canvas = new SceneObject(_world, "UICanvas");
        _canvas.Add<Canvas>();
        _window = Box("window", _canvas, new Vector2(640, 960));
        var thing = Box("button", _window, new Vector2(100, 100));
        thing.Add<Image>();
        _button = thing.Add<Button>();
        _button.Clicked += _ => _clicks++;
    }

    public static TheoryData<string, int> Obstacles => new()
    {
        { "nothing", 1 }, { "image in front", 0 }, { "image that lets through", 1 }, { "image behind", 1 }, { "gate", 0 },
        { "not interactable", 0 }, { "group", 0 }, { "faded away", 0 }, { "mask", 0 }, { "switched off", 0 },
        { "image scaled to nothing", 1 },
    };

    [Theory]
    [MemberData(nameof(Obstacles))]
    public void A_click_reaches_the_button_unless_something_keeps_it_away(string obstacle, int clicks)
    {
        switch (obstacle)
        {
            case "image in front": Box("front", _canvas, new Vector2(300)).Add<Image>(); break;
            case "image that lets through": Box("front", _canvas, new Vector2(300)).Add<Image>().StopsPointer = false; break;
            case "image behind": Box("back", _window, new Vector2(300)).Add<Image>().Object.MoveToBack(); break;
            case "image scaled to nothing": Box("front", _canvas, new Vector2(300)).Add<Image>().Object.LocalScale = Vector3.Zero; break;
            case "gate": _world.Pointer.Gate = _ => false; break;
            case "not interactable": _button.IsInteractable = false; break;
            case "group": _window.Add<OpacityGroup>().IsInteractable = false; break;
            case "faded away": _window.Add<OpacityGroup>().Alpha = 0; break;
            case "mask": Box("mask", _window, new Vector2(10)).Add<Mask>(); _button.Object.SetParent(_window.Find("mask")); break;
            case "switched off": _button.Enabled = false; break;
        }
        Click(new Vector2(380, 650), new Vector2(385, 650));
        Assert.Equal(clicks, _clicks);
    }

    [Fact]
    public void A_press_that_leaves_the_button_is_no_click()
    {
        Click(new Vector2(360, 640), new Vector2(600, 640));
        Click(new Vector2(600, 640), new Vector2(360, 640));
        Assert.Equal(0, _clicks);
        Assert.False(_button.IsHeld);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_press_during_which_the_player_zooms_or_another_window_gets_the_focus_is_no_click(bool zooms)
    {
        var place = new Vector2(360, 640);
        _world.Input.Report(new PointerEvent(PointerPhase.Down, place));
        if (zooms)
            _world.Input.ReportZoom(1);
        _world.Step();
        if (!zooms)
            _world.SetFocus(false);
        _world.Input.Report(new PointerEvent(PointerPhase.Up, place));
        _world.Step();
        Assert.Equal(0, _clicks);
    }

    [Fact]
    public void A_press_that_another_replaces_is_no_click()
    {
        var place = new Vector2(360, 640);
        _world.Input.Report(new PointerEvent(PointerPhase.Down, place));
        Click(new Vector2(600, 640), place);
        Assert.Equal(0, _clicks);
        Assert.False(_button.IsHeld);
        Click(place, place);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void A_failing_click_is_reported_and_the_world_goes_on()
    {
        var host = new SceneObject(_world, "good").Add<Host>();
        _world.Log.Sink = _ => { };
        _button.Clicked += _ => throw new InvalidOperationException();
        _world.Input.ReportClick(new Vector2(360, 640));
        _world.Input.ReportClick(new Vector2(360, 640));
        _world.Input.Report(Key.Escape);
        _world.Step();
        Assert.Equal((2, 2), (_clicks, _world.Log.ErrorCount));
        Assert.True(_world.Input.WasPressed(Key.Escape));
        Assert.Contains("tick", host.Notes);
    }

    [Fact]
    public void Picking_takes_the_nearest_collider_of_the_wanted_layers_whatever_screens_lie_over_it()
    {
        Cell("far", 8, 0);
        Cell("near", 8, -1);
        Cell("other layer", 9, -2);
        Cell("hidden", 8, -3).Active = false;
        var middle = new Vector2(360, 640);
        Assert.Equal("near", _world.Pick(middle)?.Name);
        Assert.Equal("other layer", _world.Pick(middle, Picker.BadgeMask)?.Name);
        Assert.Null(_world.Pick(middle + new Vector2(60, 0)));

        SceneObject Cell(string name, int layer, float z)
        {
            var cell = new SceneObject(_world, name) { Layer = layer, LocalPosition = new Vector3(0, 0, z) };
            cell.Add<BoxCollider>().Size = new Vector2(0.79f);
            return cell;
        }
    }

    private SceneObject Box(string name, SceneObject parent, Vector2 size)
    {
        var thing = new SceneObject(_world, name, parent);
        thing.Add<Rectangle>().Size = size;
        return thing;
    }

    private void Click(Vector2 down, Vector2 up)
    {
        _world.Input.Report(new PointerEvent(PointerPhase.Down, down));
        _world.Step();
        _world.Input.Report(new PointerEvent(PointerPhase.Up, up));
        _world.Step();
    }
}
