using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ui.Languages;

public class LocaleManagerTests
{
    private readonly World _world = New("en-GB");

    private static LocaleManager Languages => LocaleManager.instance;

    private static World New(string device, IStore? store = null)
        => new(new WorldOptions { Content = ShippedContent.All, Language = device, Store = store });

    [Fact]
    public void Words_of_a_template_follow_the_language_and_so_do_texts_with_numbers()
    {
        var popup = StackManager.instance.SpawnUIScreen("CommonPopup")!;
        var button = popup.FindBelow("btn-positive")!.GetBelow<Label>()!;
        var title = popup.FindBelow("txt-title")!.Get<Label>()!;
        title.setTextWithID("txt_level", new TextFormation("###", 12));
        Assert.Equal(("OK", "Level 12"), (button.Text, title.Text));

        Languages.ChangeLocale("Korean");
        Assert.Equal(("확인", "레벨 12"), (button.Text, title.Text));
        title.setTextWithID("no such text");
        Assert.Equal("레벨 12", title.Text);

        Languages.ChangeLocale("Klingon");
        Assert.Equal("Korean", Languages.currentLocale?.languageName);
    }

    [Fact]
    public void A_text_that_code_has_written_stays_when_its_window_shows_again()
    {
        var popup = StackManager.instance.SpawnUIScreen("CommonPopup")!;
        var button = popup.FindBelow("btn-positive")!.GetBelow<Label>()!;
        button.Text = "Sweet Cake Mountain";
        popup.Active = false;
        popup.Active = true;
        Assert.Equal("Sweet Cake Mountain", button.Text);
    }

    [Theory]
    [InlineData("ja_JP.UTF-8", "Japanese")]
    [InlineData("zh-Hans-CN", "ChineseSimplified")]
    [InlineData("zh-Hans-HK", "ChineseSimplified")]
    [InlineData("zh_MO.UTF-8", "ChineseTraditional")]
    [InlineData("zh", "English")]
    [InlineData("nb_NO", "Norwegian")]
    [InlineData("id-ID", "Indonesian")]
    [InlineData("ar_EG.UTF-8", "English")]
    [InlineData("C", "English")]
    public void The_first_start_speaks_the_language_of_the_device(string device, string language)
    {
        New(device);
        Assert.Equal(language, Languages.currentLocale?.languageName);
    }

    [Fact]
    public void The_players_choice_outlasts_the_next_start_on_a_device_with_another_language()
    {
        Languages.Choose(Languages.GetLocaleFromName("Greek"));
        Assert.Equal("Ξανά", Languages.GetTextFromID("txt_tryagain"));
        _world.Quit();

        New("ja", _world.Store);
        Languages.FollowSystemLanguage();
        Assert.Equal("Greek", Languages.currentLocale?.languageName);
    }

    [Fact]
    public void What_a_language_lacks_is_said_in_English()
    {
        using var files = new TemporaryFiles(
            ("Locale.xml", "<locales><locale name='English' title='English' code='EN' /><locale name='Greek' title='Ελληνικά' code='EL' /></locales>"),
            ("Locales/strings-EN.xml", "<texts><string name='again'>Again</string><string name='on'>Go on</string></texts>"),
            ("Locales/strings-EL.xml", "<texts><string name='again'>Ξανά</string></texts>"));
        _ = new World(new WorldOptions { Content = new GameContent { Files = files.Library }, Language = "el" });
        Assert.Equal(("Ξανά", "Go on"), (Languages.GetTextFromID("again"), Languages.GetTextFromID("on")));
        Assert.Equal(("again", "on"), (Languages.GetIDFromText("ξανά"), Languages.GetIDFromText("GO ON")));
    }

    [Fact]
    public void The_first_text_of_an_id_counts_also_when_it_is_empty()
    {
        var table = TextTable.Read("<a><string name='x'/><b><string name='x'>late</string><string name='y'>a &amp; b</string></b></a>", "file");
        Assert.Equal(("", "a & b", ""), (table.TextOf("x"), table.TextOf("y"), table.IdOf("late")));
        Assert.Throws<FormatException>(() => TextTable.Read("<a>", "file"));
    }
}
