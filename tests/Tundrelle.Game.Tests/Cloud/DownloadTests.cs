using System.Text;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Cloud;

public class DownloadTests
{
    /// <summary>Everything but "levels" is optional. Level numbers count through the whole game; FIRST stands for the episode's first one.</summary>
    private const string Episode = """
        <Episode name="Sorbet Shore" levels="2">
          <HardLevels value="FIRST" />
          <ReviewLevels value="FIRST" />
          <EpisodeCompleteReward id="11;2" count="10;1" />
          <LevelSymbols><symbol id="Yeti" value="FIRST" /></LevelSymbols>
          <AlternateLevels>
            <LevelNos value="FIRST" />
            <NonDailyPlaying day="2" interval="3" />
            <Easy staticCount="4,8" interval="5" paying="6" payingInterval="7" />
            <superAlternate day="9" interval="10" />
          </AlternateLevels>
          <LoadingTip><Tip id="7" levels="FIRST" /></LoadingTip>
        </Episode>
        """;

    private static readonly string s_level = TestContent.All.Files.ReadText("level-normal/Level-2")!;

    private readonly TestServer _server = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_in_object_storage_is_downloaded_and_played_and_a_damaged_one_is_passed_over(bool onAws)
    {
        var settings = onAws ? Moto.NewSettings() : null;
        var objects = settings is null ? _server.Objects : Moto.Operator(settings).Objects;
        Put(objects, "Version-13/Level-1.xml", "\uFEFF" + s_level);
        Put(objects, "Version-100/Level-1.xml", s_level[..^40]);
        Put(objects, "Version-100/Level-3.xml", "<Level />");
        Put(objects, "Version-99/Level-5.xml", new string(' ', (4 << 20) + 1));
        Put(objects, "Version-12/Level-4.xml", s_level);
        Put(objects, "Version-14/folder/Level-5.xml", s_level);
        Put(objects, "Version-14/preferences.txt", s_level);

        var device = new Device(settings is null ? _server.BackEnd() : Moto.Open(settings));

        Assert.Equal([1], Enumerable.Range(1, 5).Where(static level => UserProfile.CheckIfLevelExists($"Level-{level}", fromDirectory: false)));
        Assert.Equal((100, 3), (device.World.Preferences.GetInt("UserLevelVersion"), device.Log.Count));
        Assert.Contains(device.Log, static line => line.Contains("Version-99/Level-5.xml") && line.Contains("longer than 4 MB"));
        device.World.Quit();
        var game = new LevelScreen(device.World.Store);
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        Assert.Equal("Server_Regular", UserProfile.instance!.GetLevelData(1, "")!.LevelType);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_version_that_broke_off_is_fetched_again_and_a_finished_one_is_not(bool hasDigest)
    {
        var now = new DateTime(2026, 3, 4, 8, 0, 0, DateTimeKind.Utc);
        Put(_server.Objects, "Version-13/Level-1.xml", s_level);
        Put(_server.Objects, "Version-14/Level-2.xml", s_level);
        Put(_server.Objects, "Version-15/Level-3.xml", s_level);
        if (hasDigest)
            OperatorDigest.Write(_server.Tables, _server.Objects, now);
        _server.Loses = static (_, request) => request.Contains("Level-2");
        var device = new Device(_server.BackEnd(), now: now);

        _server.Loses = static (_, _) => false;
        _server.Requests.Clear();
        device = device.Restart(_server.BackEnd(), now);
        Assert.Equal(["Get Version-14/Level-2.xml", "Get Version-15/Level-3.xml"], _server.Requests.Where(static request => request.StartsWith("Get Version")));

        _server.Requests.Clear();
        device.Restart(_server.BackEnd(), now);
        Assert.Equal(!hasDigest, _server.Requests.Contains("List Version-"));
    }

    [Fact]
    public void A_whole_episode_opens_for_a_player_who_had_won_everything_and_stays_offline()
    {
        var device = new Device(_server.BackEnd());
        int first = UserProfile.TotalLevels + 1, number = device.Profile.InGameEpisodes + 1;
        device.Profile.UpdateLevelData(new() { LevelNo = first - 1, LevelScore = 10 }, doSaveXML: true, "");
        Put(_server.Objects, $"Episode-{number}/Episode.xml", Episode.Replace("FIRST", $"{first}"));
        Put(_server.Objects, $"Episode-{number}/Level-{first}.xml", s_level);
        _server.Tables.Put(Schema.EpisodeAnnouncements, new() { ["Platform"] = "Google", ["AppVersion"] = "1.8.8", ["TotalLevels"] = first + 1 });

        device = device.Restart(_server.BackEnd());
        Assert.Equal(first - 1, UserProfile.TotalLevels);
        Assert.Contains($"lacks level {first + 1}", Assert.Single(device.Log));

        Put(_server.Objects, $"Episode-{number}/Level-{first + 1}.xml", s_level);
        device = device.Restart(_server.BackEnd());
        Assert.Equal(first, device.Unlocked);

        _server.IsReachable = false;
        device = device.Restart(_server.BackEnd());
        Assert.Equal((first + 1, first, number), (UserProfile.TotalLevels, device.Unlocked, device.Profile.GetEpisodeNumberFromLevelNumber(first, "")));
        Assert.Equal("Runtime_Episode_Regular", LevelFiles.CheckAndLoadLevel(first, LevelType.Regular)!.LevelType);
        Assert.True(device.Profile.IsHardLevel(first));
        var episode = Assert.Single(UpdateManager.instance.EpisodeDetails);
        Assert.Equal(("Sorbet Shore", new("11;2", "10;1"), new(7, first)), (episode.EpisodeName, episode.EpisodeCompleteReward, UpdateManager.instance.LevelHintDetails.Single()));
        UserProfile.isRuntimeEpisode = true;
        var tables = LevelTables.OfRuntimeEpisode(number)!;
        Assert.Equal(LevelSymbol.Yeti, tables.levelsymbols.Single().levelSymbol);
        Assert.Equal((7, new(9, 10)), (tables.AlternateLevelsDetails!.alternateEasyLevels.AlternateLoadInterval_Paying, tables.AlternateLevelsDetails.alternateEasyLevels.superAlternate_DailyPlaying));
    }

    [Fact]
    public void A_damaged_level_of_an_added_episode_is_fetched_again_at_the_next_start_with_a_connection_or_when_it_is_wanted()
    {
        var device = new Device(_server.BackEnd());
        int first = UserProfile.TotalLevels + 1, number = device.Profile.InGameEpisodes + 1;
        device.Profile.UpdateLevelData(new() { LevelNo = first - 1, LevelScore = 10 }, doSaveXML: true, "");
        Put(_server.Objects, $"Episode-{number}/Episode.xml", Episode.Replace("FIRST", $"{first}"));
        Put(_server.Objects, $"Episode-{number}/Level-{first}.xml", s_level);
        Put(_server.Objects, $"Episode-{number}/Level-{first + 1}.xml", s_level);
        _server.Tables.Put(Schema.EpisodeAnnouncements, new() { ["Platform"] = "Google", ["AppVersion"] = "1.8.8", ["TotalLevels"] = first + 1 });
        device = device.Restart(_server.BackEnd());
        device.Win(first, score: 500, stars: 2);
        Damage(first);
        Damage(first + 1);

        _server.IsReachable = false;
        device = device.Restart(_server.BackEnd());
        Assert.False(CanPlay(first + 1));

        _server.IsReachable = true;
        device = device.Restart(_server.BackEnd());
        Assert.True(CanPlay(first + 1));
        Assert.False(CanPlay(first));
        device.Settle();
        Assert.True(CanPlay(first));
        Assert.Equal((first + 1, 500), (device.Unlocked, device.Profile.GetLevelData(first, "")!.LevelScore));

        void Damage(int level) => device.World.Store.Write($"{UpdateManager.DirectoryName}/{DataEncryptor.GetEncryptedString($"Level-{level}.xml")}", "<Level"u8.ToArray());

        static bool CanPlay(int level) => LevelFiles.CheckAndLoadLevel(level, LevelType.Regular) is not null;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_remote_values_come_from_the_configuration_bucket_also_after_a_start_offline(bool startsOffline)
    {
        _server.Objects.Put(Bucket.Config, "remote-config.json", """{ "gift_tournament_min_level": 4 }"""u8.ToArray());
        _server.IsReachable = !startsOffline;
        var world = new LevelScreen(addFeature: () => CloudLink.Use(_server.BackEnd())).World;
        Device.Settle(world);
        Assert.Equal(startsOffline ? 15 : 4, FirebaseController.remoteConfig.gift_tournament_min_level);

        _server.IsReachable = true;
        Device.BeginSession(world);
        Assert.Equal(4, FirebaseController.remoteConfig.gift_tournament_min_level);
        Assert.Single(_server.Requests, "Get remote-config.json");
    }

    private static void Put(IObjects objects, string key, string text) => Assert.True(objects.Put(Bucket.Levels, key, Encoding.UTF8.GetBytes(text)).IsDone);
}
