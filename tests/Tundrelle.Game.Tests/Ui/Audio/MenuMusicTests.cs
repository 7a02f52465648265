using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Ui.Audio;

public class MenuMusicTests
{
    [Fact]
    public void After_each_level_the_music_of_the_menus_goes_on_with_its_next_section()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var ui = GameUIController.instance;
        var sections = ui.UIBGSound.Clip!.Sections;
        var starts = new List<float>();
        for (int level = 0; level <= sections.Count; level++)
        {
            ui.EnableBGSoundForUI();
            world.Run(12);
            starts.Add(ui.UIBGSound.From);
            ui.DisableBGSoundForUI();
            world.Run(3);
        }
        Assert.Equal([.. sections, 0], starts);
    }

    [Fact]
    public void The_map_has_a_piece_of_its_own_and_goes_on_with_it_after_a_look_at_the_menu()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var ui = GameUIController.instance;
        var heard = new List<string>();
        ui.PlayMapMusic();
        Hear();
        ui.PlayMenuMusic();
        Hear();
        ui.PlayMapMusic();
        Hear();
        Assert.Equal(["MapBgSound 0", "UIBGSound 0", "MapBgSound 1"], heard);

        void Hear()
        {
            world.Run(12);
            heard.Add($"{ui.UIBGSound.Clip!.Name} {ui.UIBGSound.Clip.Sections.ToList().IndexOf(ui.UIBGSound.From)}");
        }
    }
}
