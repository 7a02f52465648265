using System.Xml.Linq;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Level.Documents;

namespace Tundrelle.Game.Tests.Level.Sources;

public sealed class LevelFilesTests : IDisposable
{
    private readonly TemporaryFiles _files = new(
        ("level-normal/Level-1.xml", LevelBy("shipped")),
        ("level-normal/Level-2.xml", LevelBy("shipped")),
        ("level-normal/Level-2_SP.xml", LevelBy("shipped easy")),
        ("level-normal/Level-3.xml", "<Level>"),
        ("level-event/Level-4_5-p1-s2-upper.xml", LevelBy("event")),
        ("level-theme/Level-1_THM_1.xml", LevelBy("theme")));

    private readonly World _world;

    public LevelFilesTests() => _world = new(new() { Content = new() { Files = _files.Library } });

    public void Dispose() => _files.Dispose();

    [Theory]
    [InlineData(1, LevelType.Regular, "Regular", "Level-1")]
    [InlineData(1, LevelType.Special, "Regular", "Level-1")]
    [InlineData(2, LevelType.Special, "SuperEasy", "Level-2_SP")]
    [InlineData(2, LevelType.MediumPlus, "Regular", "Level-2")]
    public void The_nearest_variant_that_ships_is_played(int level, LevelType asked, string type, string name)
    {
        var loaded = LevelFiles.CheckAndLoadLevel(level, asked);
        Assert.Equal((type, name, false), (loaded!.LevelType, loaded.LevelName, loaded.IsLoadedFromServer));
    }

    [Fact]
    public void Copies_from_the_server_come_first()
    {
        Store("Level-1.xml", LevelBy("episode"), XMLParser.EpisodeLevelsFolder);
        Check("Runtime_Episode_Regular", "episode");

        Store("Level-1.xml", LevelBy("server"));
        Check("Server_Regular", "server");

        Store("Level-1_SPL.xml", LevelBy("special"));
        Check("Server_Special", "special");

        void Check(string type, string author)
        {
            var loaded = LevelFiles.CheckAndLoadLevel(1, LevelType.Regular)!;
            Assert.Equal((type, author, "Level-1"), (loaded.LevelType, loaded.Document.Author, loaded.LevelName));
        }
    }

    /// <summary>Damaged, or made for a later version of the game.</summary>
    [Theory]
    [InlineData("<Level />")]
    [InlineData(null)]
    public void A_copy_that_cannot_be_played_is_passed_over_with_a_word_in_the_log(string? copy)
    {
        var log = new List<string>();
        _world.Log.Sink = log.Add;
        Store("Level-1.xml", copy ?? LevelBy("server").Replace("<BlockTag>46,46,46", "<BlockTag>46,46,60"));

        Assert.Equal("Regular", LevelFiles.CheckAndLoadLevel(1, LevelType.Regular)!.LevelType);
        Assert.Contains("Level-1.xml", Assert.Single(log));
    }

    [Fact]
    public void A_missing_level_is_none_and_a_damaged_one_says_so()
    {
        Assert.Null(LevelFiles.CheckAndLoadLevel(4, LevelType.Special));
        Assert.Throws<LevelDocumentException>(() => LevelFiles.CheckAndLoadLevel(3, LevelType.Regular));
    }

    [Fact]
    public void What_is_played_follows_from_where_the_player_is()
    {
        new SceneObject(_world, "UserProfile").Add<UserProfile>();
        _world.Step();
        UserProfile.CurrentLevel = 2;
        Assert.Equal("Level-2", LevelFiles.GetLevelXML()!.LevelName);
        UserProfile.instance!.UpdateLevelData(new() { LevelNo = 2, LevelRetry = 1 }, true, "");
        Assert.Equal("Level-2_SP", LevelFiles.GetLevelXML()!.LevelName);

        UserProfile.CurrentLevel = 1;
        NowPlaying.IsThemeEpisode = true;
        Assert.Equal(("theme", "Level-1_THM"), (LevelFiles.GetLevelXML()!.Document.Author, LevelFiles.GetLevelXML()!.LevelName));

        GameEditor.withCreator = true;
        Assert.Null(LevelFiles.GetLevelXML());
        UserProfile.LevelName = "trial";
        XMLParser.SaveXML(XDocument.Parse(LevelBy("designer")), "Level-trial.xml", doEncrypt: false, doSavePrefs: false);
        Assert.Equal("designer", LevelFiles.GetLevelXML()!.Document.Author);
    }

    [Fact]
    public void A_tournament_plays_its_own_file_and_keeps_the_record_under_the_position()
    {
        var profile = new SceneObject(_world, "UserProfile").Add<UserProfile>();
        _world.Step();
        var reports = new Services.RecordedReports();
        NowPlaying.Tournament = new(5, 1, 2, isRepeatMode: true) { RandomlevelDetails = new Dictionary<int, int> { [2] = 4 } };
        profile.GetThemeLevelDetails("Level_5");
        UserProfile.CurrentLevel = 2;

        var loaded = LevelFiles.GetLevelXML()!;

        Assert.Equal(("event", "Regular", "Level-2"), (loaded.Document.Author, loaded.LevelType, loaded.LevelName));
        Assert.NotNull(profile.GetLevelData(2, "Level_5"));
        Assert.Contains("levelevent_5_level_start", Assert.Single(reports));
    }

    private static string LevelBy(string author) => SampleLevels.Plain.Replace("</Level>", $"<Author>{author}</Author></Level>");

    private static void Store(string name, string text, string folder = "")
        => XMLParser.SaveXMLToPath(XDocument.Parse(text), DataEncryptor.GetEncryptedString(name), folder, doEncrypt: true, doSavePrefs: false);
}
