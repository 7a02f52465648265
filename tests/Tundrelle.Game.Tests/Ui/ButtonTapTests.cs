using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ui;

public class ButtonTapTests : ISoundOutput
{
    private readonly List<string> _heard = [];
    private readonly World _world;

    public ButtonTapTests() => _world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All, SoundOutput = this });

    public float Volume { get; set; }

    ISoundVoice? ISoundOutput.Start(string file, float volume, bool loops)
    {
        _heard.Add(file);
        return null;
    }

    [Fact]
    public void A_click_on_the_edge_of_a_close_button_plays_the_normal_sound_and_sparkles_in_its_middle()
    {
        var button = StackManager.instance.SpawnUIScreen("CommonPopup")!.FindBelow("btn-close")!;
        _world.Run(1);
        _heard.Clear();
        var pixel = _world.View.ToPixel(button.Position) + new Vector2(15, 15);
        _world.Input.ReportClick(pixel);
        _world.Step();
        Assert.Contains(Assert.Single(_heard), _world.Content.Sounds.Find("ButtonTapSound")!.Files);
        Assert.Equal(0, Vector2.Distance(button.Position.AsVector2(), _world.Find("button tap")!.Position.AsVector2()), 0.01f);
    }

    [Theory]
    [InlineData(ButtonTypes.purple_button, "ButtonTapSound")]
    [InlineData(ButtonTypes.close_button, "ButtonTapSound2")]
    [InlineData(ButtonTypes.Circlebutton_orange, "ButtonTapSound2")]
    [InlineData(ButtonTypes.Pink_button_type_1, "ButtonTapSound")]
    public void Round_and_close_buttons_have_a_sound_of_their_own(ButtonTypes type, string sound)
    {
        GameUIController.instance.PlayButtonTapSound(type);
        _world.Step();
        Assert.Contains(Assert.Single(_heard), _world.Content.Sounds.Find(sound)!.Files);
    }
}
