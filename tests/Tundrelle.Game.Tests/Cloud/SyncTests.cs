using Tundrelle.Aws;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Tests.Cloud;

public class SyncTests
{
    private const string WritesProfile = "Update tundrelle_userprofile";

    private readonly TestServer _server = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Two_devices_with_one_id_lose_no_result_and_take_the_coins_of_the_one_that_got_further(bool onAws)
    {
        var settings = onAws ? Moto.NewSettings() : null;
        BackEnd Connect() => settings is null ? _server.BackEnd() : Moto.Open(settings);
        var home = new Device(Connect());
        home.Win(1, 1000, 1);
        home.Earn(7);
        home.Win(2, 2000, 3);

        var away = new Device(Connect(), home.Id, seed: 2);
        Assert.Equal(("1000*1 2000*3 0*0", 3, 57), (away.Results, away.Unlocked, away.Coins));
        Assert.NotEmpty(away.Profile.GetShortUniqueId());

        foreach (var device in new[] { home, away })
        {
            device.World.Enter();
            Constants.AWSSync = false;
        }
        home.Win(1, 5000, 1);
        home.Win(3, 3000, 1);
        home.Earn(100);
        away.Win(1, 1500, 3);
        away.Win(3, 900, 2);
        away.Win(4, 4000, 2);
        away.Earn(3);

        home = home.Restart(Connect());
        Assert.Equal(157, home.Coins);
        away = away.Restart(Connect());
        home.Sync();
        Assert.All([home, away], device => Assert.Equal(("5000*3 2000*3 3000*2 4000*2 0*0", 5, 60), (device.Results, device.Unlocked, device.Coins)));
        Assert.Empty(home.Log.Concat(away.Log));
    }

    [Fact]
    public void A_device_that_is_behind_overwrites_nothing_and_catches_up_at_its_next_write()
    {
        var ahead = new Device(_server.BackEnd());
        var behind = new Device(_server.BackEnd(), ahead.Id, seed: 2);
        ahead.Earn(20);
        ahead.Win(1, 9000, 1);
        ahead.Win(2, 2000, 2);
        int changes = 0;
        behind.Cloud.ProgressChanged += () => changes++;

        behind.Win(1, 100, 3);

        Assert.Equal(("9000*3 2000*2 0*0", 70, 1), (behind.Results, behind.Coins, changes));
        Assert.Equal("9000*3 2000*2 0*0", new Device(_server.BackEnd(), ahead.Id).Results);
    }

    [Fact]
    public void Episodes_completed_on_another_device_have_paid_their_boxes_there()
    {
        var device = new Device(_server.BackEnd());
        device.Profile.CreatenodeWithDefaultValue(21, "");
        UserProfile.lastUnlokedLevel = 21;
        _server.SetProfile(device.Id, new() { ["LastUnlockedLevel"] = 70 });

        device.Sync();

        Assert.Equal([0, 1, 1, 0], Enumerable.Range(1, 4).Select(episode => device.World.Preferences.GetInt(UserProfile.EpisodeRewardKey(episode))));
    }

    [Fact]
    public void Who_has_won_all_levels_of_an_earlier_version_finds_the_first_new_one_open_on_another_device()
    {
        const string Id = "test:1";
        _server.SetProfile(Id, new() { ["LastUnlockedLevel"] = 20 });
        _server.Tables.PutMany(Schema.Levels, [.. Enumerable.Range(1, 20).Select(static level => Schema.Levels.Key(Id, level).With(new() { ["LevelScore"] = 10 }))]);

        var device = new Device(_server.BackEnd(), Id);

        Assert.Equal((21, 21), (device.Unlocked, UserProfile.levelDetails!.Count));
    }

    [Fact]
    public void The_last_episode_completed_on_another_device_has_paid_its_box_there()
    {
        var device = new Device(_server.BackEnd());
        _server.SetProfile(device.Id, new() { ["LastUnlockedLevel"] = UserProfile.TotalLevels });
        device.Sync();
        string box = UserProfile.EpisodeRewardKey(device.Profile.InGameEpisodes);
        Assert.False(device.World.Preferences.Has(box));

        _server.Tables.PutMany(Schema.Levels, [Schema.Levels.Key(device.Id, UserProfile.TotalLevels).With(new() { ["LevelScore"] = 10, ["LevelStar"] = 1 })]);
        _server.SetProfile(device.Id, new() { ["LevelChanges"] = 9 });
        device.Sync();

        Assert.Equal(1, device.World.Preferences.GetInt(box));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Coins_bought_on_one_device_or_given_to_it_outlast_the_progress_of_another_and_are_never_doubled(bool areGiven)
    {
        var buyer = new Device(_server.BackEnd());
        var other = new Device(_server.BackEnd(), buyer.Id, seed: 2);
        void Buy(int coins)
        {
            if (areGiven)
                _server.SetProfile(buyer.Id, new() { ["GoldsToAdd"] = coins });
            else
                buyer.Profile.Grant([new(GameRewardType.Coin, coins)], RewardSource.Purchase);
            buyer.Sync();
        }

        Buy(500);
        other.Win(1, 1000, 1);
        buyer.Sync();
        Assert.Equal((50, 550), (other.Coins, buyer.Coins));

        other.Win(2, 1000, 1);
        Buy(80);
        Assert.Equal(630, buyer.Coins);

        buyer.Win(3, 1000, 1);
        other.Sync();
        other.Win(4, 1000, 1);
        buyer.Sync();
        Assert.Equal((630, 630), (other.Coins, buyer.Coins));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Coins_whose_file_is_damaged_or_missing_come_back_from_the_server(bool isMissing)
    {
        var device = new Device(_server.BackEnd());
        device.Earn(400);
        device.Settle();
        device.World.Quit();
        var store = device.World.Store;
        foreach (string name in (string[])["UserData.xml", "UserData.xml.copy"])
        {
            if (isMissing)
                store.Delete(name);
            else
                store.Write(name, "damaged"u8.ToArray());
        }

        var world = new World(new() { Content = ShippedContent.All, Store = store });
        world.Log.Sink = static _ => { };
        CloudLink.Use(_server.BackEnd());
        DataBaseManager.instance.Begin(new SceneObject(world, nameof(UserProfile)).Add<UserProfile>(), LevelFiles.FaultOf);
        bool hasSynced = false;
        DataBaseManager.instance.SyncCompleted += () => hasSynced = true;
        Assert.Equal(50, UserProfile.CurrencyBalance);

        Assert.True(world.RunUntil(() => hasSynced));
        Assert.Equal((450, 450), (UserProfile.CurrencyBalance, _server.Profile(UserProfile.uniqueId).Int("Gold")));
    }

    [Fact]
    public void Many_coins_make_one_write_that_leaves_the_rest_of_the_row_alone()
    {
        var device = new Device(_server.BackEnd());
        device.Cloud.ProfileAttributes.Add(static () => new() { ["ShowAds"] = 1 });
        device.Cloud.UpdateUserTournamentCount("Gift_Tournament");
        device.Settle();
        _server.SetProfile(device.Id, new() { ["CurrentLeague"] = "Gold" });
        _server.Requests.Clear();

        for (int i = 0; i < 20; i++)
        {
            device.Earn(1);
            device.World.Step();
        }
        device.Settle();

        Assert.Equal([WritesProfile], _server.Requests);
        var row = _server.Profile(device.Id);
        Assert.True(row.Includes(new() { ["Gold"] = 70, ["FreeGold"] = 20, ["CurrentLeague"] = "Gold", ["Gift_Tournament"] = 1, ["ShowAds"] = 1 }), row.ToString());
        Assert.Null(row["FB_Id"]);
    }

    [Fact]
    public void A_feature_reads_its_attribute_before_the_sync_writes_it_back()
    {
        var device = new Device(_server.BackEnd());
        int offer = 0;
        device.Cloud.ProfileMerged += row => offer = row.Int("UserOfferId");
        device.Cloud.ProfileAttributes.Add(() => new() { ["UserOfferId"] = offer });
        _server.SetProfile(device.Id, new() { ["UserOfferId"] = 13 });

        device.Sync();

        Assert.Equal(13, _server.Profile(device.Id).Int("UserOfferId"));
    }

    [Theory]
    [InlineData(30, false, 80)]
    [InlineData(30, true, 80)]
    [InlineData(-999, false, 0)]
    public void The_operators_grant_is_paid_once_even_when_the_answer_is_lost(int grant, bool isLost, int expected)
    {
        var device = new Device(_server.BackEnd());
        _server.SetProfile(device.Id, new() { ["GoldsToAdd"] = grant });
        _server.Loses = (_, request) => isLost && request == WritesProfile;
        device.Sync();
        Assert.Equal(isLost ? 50 : expected, device.Coins);

        _server.Loses = static (_, _) => false;
        Assert.Equal(50, new Device(_server.BackEnd(), device.Id, seed: 2).Coins);
        device = device.Restart(_server.BackEnd());
        device.Sync();
        Assert.Equal((expected, expected), (device.Coins, _server.Profile(device.Id).Int("Gold")));
    }

    [Fact]
    public void A_grant_whose_answer_was_lost_outlasts_the_next_one_that_another_device_takes()
    {
        var device = new Device(_server.BackEnd());
        var other = new Device(_server.BackEnd(), device.Id, seed: 2);
        _server.SetProfile(device.Id, new() { ["GoldsToAdd"] = 500 });
        _server.Loses = static (_, request) => request == WritesProfile;
        device.Sync();
        _server.Loses = static (_, _) => false;

        _server.SetProfile(device.Id, new() { ["GoldsToAdd"] = 80 });
        other.Sync();
        device.Sync();

        Assert.Equal((550, 130), (device.Coins, other.Coins));
    }

    [Fact]
    public void A_copy_of_the_data_folder_does_not_get_the_operators_grant_again()
    {
        var device = new Device(_server.BackEnd());
        var copy = new Device(_server.BackEnd(), store: RecordingStore.Copy(device.World.Store), seed: 2);

        _server.SetProfile(device.Id, new() { ["GoldsToAdd"] = 500 });
        device.Sync();
        device.Win(1, 1000, 1);
        copy.Sync();

        Assert.Equal((550, 550), (device.Coins, copy.Coins));
    }

    [Fact]
    public void Fetching_the_coins_keeps_those_not_yet_uploaded_and_always_answers()
    {
        var device = new Device(_server.BackEnd());
        List<(bool, int)> answers = [];
        device.Cloud.OnUserGoldDetailFetched += isReceived => answers.Add((isReceived, UserProfile.CurrencyBalance));
        void Fetch()
        {
            device.Cloud.GetUserGold();
            device.Settle();
        }

        device.Earn(5);
        Fetch();
        _server.SetProfile(device.Id, new() { ["GoldsToAdd"] = 10 });
        Fetch();
        _server.IsReachable = false;
        Fetch();

        Assert.Equal([(true, 55), (true, 65), (false, 65)], answers);
    }

    [Fact]
    public void Another_account_brings_its_coins_and_answers_for_the_former_one_are_dropped()
    {
        var other = new Device(_server.BackEnd());
        other.Profile.SetUserName("Ada");
        other.Earn(400);
        other.Settle();
        var device = new Device(_server.BackEnd(), seed: 2);
        device.Profile.SetUserName("You");
        device.Win(1, 1000, 1);
        var (next, former) = (other.Id, device.Id);
        _server.SetProfile(former, new() { ["LastUnlockedLevel"] = 9, ["Gold"] = 1 });

        device.Cloud.GetUserProfileData(former);
        _server.IsReachable = false;
        device.Cloud.GetUserProfileData(next);
        device.Settle();
        _server.IsReachable = true;
        device = device.Restart(_server.BackEnd());

        Assert.Equal((next, 450, 2, "Ada"), (device.Id, device.Coins, device.Unlocked, device.Profile.GetUserName(false)));
    }

    [Fact]
    public void Foreign_rows_damage_nothing_and_a_level_that_the_device_lacks_refunds_no_coins()
    {
        const string Id = "test:1";
        _server.SetProfile(Id, new() { ["LastUnlockedLevel"] = int.MaxValue, ["Gold"] = 500, ["FreeGold"] = "many" });
        _server.Tables.PutMany(Schema.Levels,
        [
            Schema.Levels.Key(Id, -5),
            Schema.Levels.Key(Id, 1).With(new() { ["LevelScore"] = 10, ["LevelStar"] = 99, ["LevelType"] = "\0", ["LevelRetry"] = -4 }),
            Schema.Levels.Key(Id, 2.5m),
            Schema.Levels.Key(Id, int.MaxValue),
        ]);

        var device = new Device(_server.BackEnd(), Id);
        UserProfile.DeductCurrency(100);
        device.Sync();
        device = device.Restart(_server.BackEnd());

        Assert.StartsWith("10*3 0*0", device.Results);
        Assert.Equal((UserProfile.TotalLevels, UserProfile.TotalLevels, 400), (device.Unlocked, UserProfile.levelDetails!.Count, device.Coins));
    }

    [Fact]
    public void Each_back_end_keeps_its_own_id()
    {
        var device = new Device(null);
        string embedded = device.Id;
        device = device.Restart(_server.BackEnd());
        Assert.NotEqual(embedded, device.Id);
        Assert.Equal(device.Id, device.Profile.GetLevelData(1, "")!.Unique_Id);
        Assert.Equal(embedded, device.Restart(null).Id);
    }

    [Fact]
    public void A_new_session_syncs_again_and_takes_only_known_constants()
    {
        var device = new Device(_server.BackEnd());
        int syncs = 0;
        device.Cloud.SyncCompleted += () => syncs++;
        (string Name, string Value)[] constants = [("spl_level_retries_google", "1-9=4"), ("LimitedOfferCapLimit", "soon"), ("Episode_1_Sp_Retry_Count", "3"), ("removeAds", "1")];
        _server.Tables.PutMany(Schema.Constants, [.. constants.Select(static row => new Row { ["Name"] = row.Name, ["Value"] = row.Value })]);

        Device.BeginSession(device.World);

        var preferences = device.World.Preferences;
        Assert.Equal((1, 14, 3, false), (syncs, preferences.GetInt("LimitedOfferCapLimit"), preferences.GetInt("Episode_1_Sp_Retry_Count"), preferences.Has("removeAds")));
        Assert.Equal((false, true), (device.Profile.isSplLevelLoad(5, 3), device.Profile.isSplLevelLoad(5, 4)));
    }

    [Theory]
    [InlineData(true, true, RequestStatus.Success)]
    [InlineData(true, false, RequestStatus.Exception)]
    [InlineData(false, true, RequestStatus.Exception)]
    public void A_support_message_counts_as_sent_only_when_an_operator_can_read_it(bool isRemote, bool isReachable, RequestStatus expected)
    {
        var device = new Device(_server.BackEnd(isRemote), now: new(2026, 3, 4, 15, 6, 7, DateTimeKind.Utc));
        _server.IsReachable = isReachable;

        Assert.Equal(expected, device.Answer<RequestStatus>(static (cloud, then) => cloud.InsertSupportData("a@b.c", "Help", "Coins", then)));

        var rows = _server.Tables.Scan(Schema.Support).Value.Select(static row => $"{row.Text("RegisterDate")} {row.Text("Email")} {row.Text("Message")}");
        Assert.Equal(expected == RequestStatus.Success ? ["2026-03-04 15:06:07 YUBiLmM= Help"] : [], rows);
    }

    [Fact]
    public void Records_of_the_same_second_are_all_kept_and_a_condition_is_counted_once()
    {
        var device = new Device(_server.BackEnd(), now: DateTime.UnixEpoch);
        device.Cloud.InsertSharingData("map", "friend", isRewardGiven: false, isShareDone: true);
        device.Cloud.InsertSharingData("map", "friend", isRewardGiven: true, isShareDone: true);
        device.World.Preferences.SetString("OfflineLevelCondition", "Stuck");
        device.Win(1, 10, 1);
        device.Win(2, 10, 1);

        Assert.Equal(2, _server.Tables.Scan(Schema.Sharing).Value.Count);
        Assert.Equal("AffectedUsers=1, ConditionTitle=Stuck, NonAffectedUsers=0", Assert.Single(_server.Tables.Scan(Schema.LevelLoadConditions).Value).ToString());
    }
}
