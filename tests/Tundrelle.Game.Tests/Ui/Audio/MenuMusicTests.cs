using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Ui.Audio;

public class MenuMusicTests
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(4, 3)]
    [InlineData(930, 5)]
    public void After_a_start_the_maps_piece_begins_with_a_section_of_the_players_level(int level, int section)
    {
        _ = new World(new WorldOptions { Content = ShippedContent.All });
        UserProfile.lastUnlokedLevel = level;
        GameUIController.instance.PlayMapMusic();
        var music = GameUIController.instance.UIBGSound;
        Assert.Equal(music.Clip!.Sections[section], music.From);
    }

    [Fact]
    public void Each_piece_goes_on_with_the_bar_in_which_it_was_left_and_the_maps_own_gives_way_when_it_has_ended()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var ui = GameUIController.instance;
        Hear(ui.PlayMapMusic, 12, "MapBgSound", 0);
        Hear(ui.PlayMenuMusic, 12, "UIBGSound", 0);
        Hear(ui.PlayMapMusic, 218, "MapBgSound", 5);
        Hear(ui.PlayMapMusic, 12, "UIBGSound", 5);
        Hear(ui.PlayMapMusic, 90, "UIBGSound", 10);
        Hear(ui.PlayMapMusic, 12, "MapBgSound", 0);

        void Hear(Action play, float seconds, string piece, int bar)
        {
            play();
            world.Run(seconds);
            var music = ui.UIBGSound;
            Assert.Equal((piece, bar), (music.Clip!.Name, (int)MathF.Round(music.From / music.Clip.BeatSeconds / 4)));
            ui.DisableBGSoundForUI();
            world.Run(3);
        }
    }
}
