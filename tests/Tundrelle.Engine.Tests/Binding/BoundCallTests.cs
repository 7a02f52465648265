using Tundrelle.Engine.Tests.Templates;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Binding;

public class BoundCallTests
{
    [Theory]
    [InlineData("OnPower(7)", "power 7")]
    [InlineData("OnObject", "button")]
    [InlineData("OnLater", "later")]
    [InlineData("Sample.OnPower(2)", "power 2")]
    public void A_button_calls_the_nearest_component_that_answers(string call, string note)
    {
        var world = new World();
        var window = new SceneObject(world, "window");
        var sample = window.Add<Sample>();
        var button = new SceneObject(world, "button", window).Add<Button>();
        button.Click = Engine.Binding.BoundCall.Parse(call);
        button.Press();
        world.Step();
        Assert.Equal(note, sample.Notes[^1]);
    }

    [Fact]
    public void A_named_component_may_stand_elsewhere_and_a_missing_one_is_reported()
    {
        var world = new World();
        var sample = new SceneObject(world, "other").Add<Sample>();
        var button = new SceneObject(world, "button").Add<Button>();
        button.Click = Engine.Binding.BoundCall.Parse("Sample.OnPower(1)");
        button.Press();
        Assert.Equal("power 1", sample.Notes[^1]);

        string report = "";
        world.Log.Sink = text => report = text;
        button.Click = Engine.Binding.BoundCall.Parse("OnPower(1)");
        button.Press();
        Assert.Contains("nobody answers OnPower(1)", report);
    }
}
