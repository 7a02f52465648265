using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Engine.Tests.Ui;

/// <summary>Toggles, sliders and drop-downs.</summary>
public sealed class ChoiceTests : IDisposable
{
    private readonly ControlStage _stage = new("""
        <box name="menu" size="200 50">
          <Mask />
          <DropDown caption="#caption" popup="#popup" rows="#rows" options="a, b, c" change="LogIndex" />
          <button anchor="fill" click="Open"><text name="caption" /></button>
          <image name="popup" active="false">
            <Overlay /><ScrollView content="#rows" />
            <box name="rows" anchor="fill top" pivot="top">
              <LongList row="#row" />
              <button name="row" anchor="fill top" pivot="top" size="0 50" click="OnPick" active="false" />
            </box>
          </image>
        </box>
        <button name="toggle" at="0 -100" size="50 50"><Toggle onMark="#on" change="LogState" /><box name="on" /></button>
        <image name="slider" at="0 200" size="240 60"><Slider knob="#knob" change="LogValue" /><box name="knob" size="40 40" /></image>
        """);

    private DropDown Menu => _stage.Get<DropDown>("menu");

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_toggle_reports_clicks_and_keys_but_not_what_code_sets()
    {
        _stage.Click(0, -100);
        _stage.Type("{Space}");
        Assert.False(_stage.Root.FindBelow("on")!.Active);
        _stage.Get<Toggle>("toggle").IsOn = true;
        Assert.True(_stage.Root.FindBelow("on")!.Active);
        _stage.World.Pointer.Gate = _ => false;
        _stage.Type("{Space}");
        Assert.Equal(["on", "off"], _stage.Calls);
    }

    [Fact]
    public void A_slider_follows_the_pointer_also_beside_it_and_takes_steps_with_the_arrows()
    {
        _stage.Point(PointerPhase.Down, -95, 200);
        _stage.Point(PointerPhase.Move, -91, 200);
        _stage.Point(PointerPhase.Move, 55, 200);
        _stage.Point(PointerPhase.Move, 500, 400);
        _stage.Point(PointerPhase.Up, 500, 400);
        _stage.Type("{Right}{Left}");
        _stage.Get<Slider>("slider").Value = 0.5f;
        _stage.Click(-50, 200);
        Assert.Equal(["0.02", "0.75", "1", "0.95", "0.25"], _stage.Calls);
        Assert.Equal(-50, _stage.Get<Rectangle>("knob").AnchoredPosition.X);
    }

    [Fact]
    public void A_slider_that_is_held_while_the_gate_closes_keeps_its_value()
    {
        _stage.Point(PointerPhase.Down, 0, 200);
        _stage.Point(PointerPhase.Move, 50, 200);
        _stage.World.Pointer.Gate = static _ => false;
        _stage.Point(PointerPhase.Move, -100, 200);
        Assert.Equal(["0.5", "0.75"], _stage.Calls);
    }

    [Fact]
    public void A_slider_that_moves_away_under_the_pointer_keeps_its_value_and_follows_from_there()
    {
        _stage.Point(PointerPhase.Down, 0, 200);
        _stage.Point(PointerPhase.Move, 50, 200);
        _stage.World.View.WindowSize = new Vector2(1280, 720);
        _stage.Point(PointerPhase.Move, 0, 0);
        _stage.Point(PointerPhase.Move, 0, 10);
        _stage.Point(PointerPhase.Move, -50, 10);
        Assert.Equal(["0.5", "0.75", "0.5"], _stage.Calls);
    }

    [Fact]
    public void The_open_list_takes_clicks_over_later_controls_and_outside_masks()
    {
        _stage.Click(0, 0);
        _stage.Click(0, -100);
        Assert.Equal(["#1"], _stage.Calls);
        Assert.Equal("b", _stage.Get<Label>("caption").Text);
        Assert.False(Menu.IsOpen);
    }

    [Fact]
    public void Keys_pick_an_option_and_Escape_closes_only_the_list()
    {
        _stage.Type("{Tab}{Enter}{Down}{Down}{Down}{Enter}{Space}{Up}{Escape}");
        Assert.Equal(["#2"], _stage.Calls);
        Assert.False(Menu.IsOpen || _stage.World.Input.WasPressed(Key.Escape));
        _stage.Type("{Escape}");
        Assert.True(_stage.World.Input.WasPressed(Key.Escape));
    }

    [Fact]
    public void Near_the_bottom_of_the_window_the_list_opens_upwards()
    {
        _stage.Get<Rectangle>("menu").AnchoredPosition = new(0, -400);
        _stage.Click(0, -400);
        _stage.Click(0, -350);
        Assert.Equal(["#2"], _stage.Calls);
    }
}
