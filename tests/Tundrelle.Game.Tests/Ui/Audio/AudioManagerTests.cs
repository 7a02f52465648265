using Tundrelle.Engine.Text;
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

    [Fact]
    public void The_volume_of_music_is_chosen_beside_its_switch_and_kept_for_the_next_game()
    {
        var part = _world.Spawn("Parts/MusicVolume", GameUIController.instance.UICanvas);
        _world.Run(1);
        _world.Input.ReportClick(_world.View.ToPixel(part.FindBelow("slider")!.Position));
        _world.Run(0.1);
        Assert.Equal(("00.50", 0.5f), (part.FindBelow("txt-volume")!.Get<Label>()!.Text, _world.Sounds.MusicVolume));
        AudioManager.ToggleMusicStatus();
        Assert.False(part.Find("panel")!.Active);
        _world.Quit();

        var next = new World(new WorldOptions { Store = _world.Store });
        AudioManager.initAudioStatus();
        Assert.Equal(0.5f, next.Sounds.MusicVolume);
    }

    [Theory]
    [InlineData("7")]
    [InlineData("NaN")]
    public void A_damaged_volume_is_the_full_one(string stored)
    {
        _world.Preferences.SetString("MusicVolume", stored);
        AudioManager.initAudioStatus();
        Assert.Equal(1, _world.Sounds.MusicVolume);
    }
}
