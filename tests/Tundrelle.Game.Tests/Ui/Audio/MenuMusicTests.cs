using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Ui.Audio;

public class MenuMusicTests
{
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
