using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Languages.Meshes;
using static Tundrelle.Game.Ui.Languages.Meshes.LocaleManager_Quenlow;

namespace Tundrelle.Game.Tests.Ui.Languages;

public class MeshTextTests
{
    [Theory]
    [InlineData("cs-CZ", 17, 80)]
    [InlineData("zh_TW", 13, 100)]
    [InlineData("th-TH", 0, 100)]
    public void The_first_start_takes_the_devices_language(string device, int stored, int scale)
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All, Language = device });
        init();
        Assert.Equal((stored, scale), (world.Preferences.GetInt("LastSelectedLanguage", -1), LocaleManager_Quenlow.instance.currentLocaleScale));
    }

    [Fact]
    public void A_text_follows_its_own_manager_without_compounding_the_scale()
    {
        var (label, text) = NewText();
        text.SetLocaleTextID("txt_language", 0);
        LocaleManager_Quenlow.instance.ChangeLocale(Locales.RU);
        LocaleManager.instance.ChangeLocale("Japanese");
        Assert.Equal(("Язык", 32), (label.Text, label.LetterSize));
        LocaleManager_Quenlow.instance.ChangeLocale(Locales.MS);
        LocaleManager_Quenlow.instance.ChangeToNextLocale();
        Assert.Equal(("Language", 40), (label.Text, label.LetterSize));
        text.SetLocaleTextID("no such id", 0);
        Assert.Equal("", label.Text);
    }

    [Fact]
    public void Words_wrap_until_a_forwarder_sets_the_text()
    {
        var (label, text) = NewText();
        text.SetLocaleString("one two", "", 10);
        Assert.Equal("one \ntwo ", label.Text);
        label.Object.SetLocaleFormattedTextID("txt_level", new TextFormation("###", 7));
        Assert.Equal("Level 7", label.Text);
        Assert.Equal(["a\nb c", "a b c"], new[] { WrapBySpace("a b c", 1), WrapBySpace("a b c", 3) });
    }

    private static (Label, LocaleText_Quenlow) NewText()
    {
        var label = new SceneObject(new World(new WorldOptions { Content = ShippedContent.All }), "text").Add<Label>();
        label.LetterSize = 40;
        return (label, label.Object.Add<LocaleText_Quenlow>());
    }
}
