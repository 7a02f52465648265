using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Tests.Editor;

public class VersionGateTests
{
    private const string Newer = """<config><version name="8.5" /></config>""";

    [Theory]
    [InlineData(Newer, true)]
    [InlineData("""<config><version name="8.4" /></config>""", false)]
    [InlineData("""<config><version name="soon" /></config>""", false)]
    [InlineData("no XML", false)]
    public void Only_a_newer_version_locks_the_editor(string answer, bool isLocked)
        => Assert.Equal(isLocked, !Checked(answer, "4711").Gui.Has("Next"));

    [Theory]
    [InlineData("4711", "4712")]
    [InlineData("", "")]
    public void A_wrong_or_empty_code_unlocks_nothing(string code, string typed)
    {
        var open = Checked(Newer, code);
        open.Gui.Type("Code", typed);
        open.Gui.Click("Continue");
        Assert.Equal((false, false), (open.Editor.Gate.isCreatorUpdated, open.Gui.Has("Remember Me!")));
        open.Gui.Click("Ok, Thanks.");
        Assert.NotNull(open.FileOf(OpenEditor.NewLevel));
    }

    [Fact]
    public void The_code_is_remembered_as_a_hash_until_the_switch_is_turned_off()
    {
        var store = new MemoryStore();
        var open = Checked(Newer, "open-4711", store);
        open.Gui.Type("Code", "open-4711");
        open.Gui.Click("Remember Me!");
        open.Gui.Click("Continue");
        Assert.DoesNotContain("open-4711", open.World.Preferences.GetString("Password", "open-4711"));
        Assert.Equal("", Checked(Newer, "another", store).Gui["Code"].Value);

        open = Checked(Newer, "open-4711", store);
        open.Gui.Click("Remember Me!");
        open.Gui.Click("Continue");
        Assert.True(open.Gui.Has("Next"));
        Assert.Equal("", Checked(Newer, "open-4711", store).Gui["Code"].Value);
    }

    private static OpenEditor Checked(string answer, string code, IStore? store = null)
    {
        string settings = $$"""{ "LevelEditor": { "VersionFile": "https://levels.example.org/Config.xml", "UnlockCode": "{{code}}" } }""";
        var open = new OpenEditor(settings: settings, http: new RecordingHttp { Answer = _ => WebAnswer.Ok(answer) }, store: store);
        open.Editor.Gate.CheckEditorVersion();
        open.World.Run(0.2);
        open.Gui.Pass();
        return open;
    }
}
