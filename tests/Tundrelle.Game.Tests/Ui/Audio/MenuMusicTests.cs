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
            world.Run(3);
            starts.Add(ui.UIBGSound.From);
            ui.DisableBGSoundForUI();
            world.Run(3);
        }
        Assert.Equal([.. sections, 0], starts);
    }
}
