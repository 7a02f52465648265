using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Tests.Ui.Audio;

public class AudioManagerTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All });

    [Theory]
    [InlineData("Parts/SoundButton", false, true)]
    [InlineData("Parts/MusicButton", true, false)]
    public void A_click_turns_sounds_or_music_off_for_this_and_the_next_game(string part, bool hasSounds, bool hasMusic)
    {
        var button = _world.Spawn(part, GameUIController.instance.UICanvas);
        Assert.True(button.Find("on")!.Active);
        button.Find<Button>("on")!.Press();
        _world.Run(0.1);
        Assert.Equal((false, true), (button.Find("on")!.Active, button.Find("off")!.Active));
        _world.Quit();

        var next = new World(new WorldOptions { Store = _world.Store });
        AudioManager.initAudioStatus();
        Assert.Equal((hasSounds, hasMusic), (next.Sounds.HasEffects, next.Sounds.HasMusic));
    }
}
