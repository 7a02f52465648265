using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Tests.Ui.Audio;

public class AudioManagerTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All });

    [Fact]
    public void A_click_turns_sounds_off_for_this_and_the_next_game()
    {
        var canvas = GameUIController.instance.UICanvas;
        var button = _world.Spawn("Parts/SoundButton", canvas);
        Assert.True(button.Find("on")!.Active);
        button.Find<Button>("on")!.Press();
        _world.Run(0.1);
        Assert.Equal((false, true), (button.Find("on")!.Active, button.Find("off")!.Active));
        _world.Quit();

        var next = new World(new WorldOptions { Store = _world.Store });
        AudioManager.initAudioStatus();
        Assert.Equal((false, true), (AudioManager.SoundStatus, AudioManager.MusicStatus));
        Assert.False(next.Sounds.HasEffects);
    }
}
