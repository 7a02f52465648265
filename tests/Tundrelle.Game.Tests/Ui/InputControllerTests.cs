using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Ui;

public class InputControllerTests
{
    private readonly World _world = new();

    [Fact]
    public void The_last_closing_decides_when_the_gate_opens_also_in_a_frozen_game()
    {
        _world.TimeScale = 0;
        InputController.instance.DisableInputForDelay(1.5f);
        _world.Run(0.1);
        InputController.instance.DisableInputForDelay(0.5f);
        _world.Run(0.45);
        Assert.False(InputController.canInput);
        _world.Run(0.1);
        Assert.True(InputController.canInput);

        var (map, sync) = (new object(), new object());
        InputController.SetLoading(map, true);
        InputController.SetLoading(sync, true);
        InputController.SetLoading(sync, false);
        InputController.instance.EnableInput();
        Assert.False(InputController.canInput);
        InputController.SetLoading(map, false);
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void A_shut_gate_keeps_clicks_and_the_back_key_away()
    {
        int clicks = 0;
        int backs = 0;
        var canvas = GameUIController.instance.UICanvas;
        var button = new SceneObject(_world, "button", canvas);
        button.Add<Rectangle>();
        button.Add<Image>();
        button.Add<Button>().Clicked += _ => clicks++;
        InputController.OnBackButtonPressedEvent += _ => backs++;

        InputController.instance.DisableInput();
        ClickAndGoBack();
        Assert.Equal((0, 0), (clicks, backs));
        InputController.instance.EnableInput();
        ClickAndGoBack();
        Assert.Equal((1, 1), (clicks, backs));
        InputController.instance.HoldBackKey(this, true);
        InputController.instance.isHelpOn = true;
        InputController.instance.isHelpOn = false;
        ClickAndGoBack();
        Assert.Equal((2, 1), (clicks, backs));
        InputController.instance.HoldBackKey(this, false);
        ClickAndGoBack();
        Assert.Equal((3, 2), (clicks, backs));
    }

    private void ClickAndGoBack()
    {
        _world.Input.ReportClick(new Vector2(360, 640));
        _world.Input.Report(Key.Escape);
        _world.Step();
    }
}
