using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Map.Episodes;

namespace Tundrelle.Game.Tests.Cloud;

public class AccountTests
{
    private readonly TestServer _server = new();

    [Fact]
    public void A_first_login_keeps_the_guest_and_pays_once()
    {
        var device = Played(wins: 2);
        string guest = device.Id;

        Assert.True(LogIn(device, "ann"));
        Assert.True(LogIn(device, "ann"));

        Assert.Equal((guest, 65, 3), (device.Id, device.Coins, device.Unlocked));
        Assert.Equal(("ann", 65), (_server.Profile(guest).Text("FB_Id"), _server.Profile(guest).Int("Gold")));
    }

    [Fact]
    public void A_guest_joins_the_best_profile_of_their_account_and_brings_their_levels()
    {
        _server.SetProfile("test:low", new() { ["FB_Id"] = "ann", ["LastUnlockedLevel"] = 1, ["Gold"] = 900 });
        _server.SetProfile("test:poor", new() { ["FB_Id"] = "ann", ["LastUnlockedLevel"] = 2, ["Gold"] = 1 });
        _server.SetProfile("test:best", new() { ["FB_Id"] = "ann", ["LastUnlockedLevel"] = 2, ["Gold"] = 70 });
        var device = Played(wins: 3);
        List<bool> changes = [];
        device.Cloud.OnUserChanged += changes.Add;

        LogIn(device, "ann");

        Assert.Equal(("test:best", 70, 4), (device.Id, device.Coins, device.Unlocked));
        Assert.Equal([false], changes);
    }

    [Theory]
    [InlineData(true, "500*1 0*0", 65)]
    [InlineData(false, "0*0", 50)]
    public void Another_account_gets_nothing_of_the_former_one_which_loses_nothing(bool hasPlayed, string results, int coins)
    {
        if (hasPlayed)
            LogIn(Played(wins: 1, score: 500), "bob");
        var device = Played(wins: 3);
        LogIn(device, "ann");
        device.Earn(300);
        var (ann, annResults) = (device.Id, device.Results);
        List<bool> changes = [];
        device.Cloud.OnUserChanged += changes.Add;

        LogIn(device, "bob");

        Assert.Equal((results, coins), (device.Results, device.Coins));
        Assert.Equal([true], changes);
        Assert.Equal(device.Unlocked, _server.Tables.Query(Schema.Levels, new(device.Id)).Value.Count);
        Assert.Equal(("ann", "bob"), (_server.Profile(ann).Text("FB_Id"), _server.Profile(device.Id).Text("FB_Id")));

        LogIn(device, "ann");
        Assert.Equal((ann, annResults, 365), (device.Id, device.Results, device.Coins));
    }

    [Fact]
    public void Each_person_has_their_own_way_through_a_theme()
    {
        var device = Played(wins: 1);
        LogIn(device, "ann");
        device.Profile.GetThemeLevelDetails("Halloween");
        device.Profile.CreatenodeWithDefaultValue(2, "Halloween");

        LogIn(device, "bob");
        device = device.Restart(_server.BackEnd());
        device.Profile.GetThemeLevelDetails("Halloween");
        Assert.Equal(1, UserProfile.Theme_lastUnlokedLevel);

        LogIn(device, "ann");
        device.Profile.GetThemeLevelDetails("Halloween");
        Assert.Equal(2, UserProfile.Theme_lastUnlokedLevel);
    }

    [Fact]
    public void Each_person_has_their_own_powers_and_lives()
    {
        var device = Played(wins: 1);
        LogIn(device, "ann");
        device.Profile.SetPowerCount(PowerId.Hammer, 8, PowerSetOperation.PurchasedByCoin, isPowerUsed: false);
        device.Profile.ArmedPower = PowerId.Hammer;
        device.Profile.InFinteLife(7200);

        LogIn(device, "bob");
        Assert.Equal((2, 5, false), Holdings());
        device.Profile.SetPowerCount(PowerId.Hammer, 0, PowerSetOperation.PowerUsed, isPowerUsed: true);
        LifeController.instance.ReduceLife();

        device = device.Restart(_server.BackEnd());
        LogIn(device, "ann");
        Assert.Equal((9, 5, true), Holdings());
        LogIn(device, "bob");
        Assert.Equal((0, 4, false), Holdings());

        (int, int, bool) Holdings() => (device.Profile.GetPowerCount(PowerId.Hammer), LifeController.instance.livesCount, LifeController.instance.HasInfiniteLives);
    }

    [Fact]
    public void Each_person_has_their_own_picture_and_choice_of_name()
    {
        const int Chosen = 20; // nobody gets it at random
        var device = Played(wins: 1);
        LogIn(device, "ann");
        var stored = device.World.Preferences;
        stored.SetInt(StoredKeys.AvatarId, UserProfile.avatarId = Chosen);
        stored.SetInt(StoredKeys.OverwriteUserName, 1);

        LogIn(device, "bob");
        Assert.NotEqual(Chosen, UserProfile.avatarId);
        Assert.Equal((UserProfile.avatarId, 0), (_server.Profile(device.Id).Int("AvatarId"), stored.GetInt(StoredKeys.OverwriteUserName)));
        LogIn(device, "ann");
        Assert.Equal((Chosen, 1), (UserProfile.avatarId, stored.GetInt(StoredKeys.OverwriteUserName)));
    }

    [Fact]
    public void Coins_that_a_guest_has_bought_join_their_account_once_and_no_other()
    {
        _server.SetProfile("test:ann", new() { ["FB_Id"] = "ann", ["LastUnlockedLevel"] = 5, ["Gold"] = 70 });
        var device = Played(wins: 0);
        device.Profile.Grant([new(GameRewardType.Coin, 500)], RewardSource.Purchase);
        device.Settle();

        int[] balances = [.. ((string[])["ann", "bob", "ann"]).Select(name => LogIn(device, name) ? device.Coins : -1)];

        Assert.Equal([570, 50, 570], balances);
    }

    [Fact]
    public void Coins_bought_on_a_shared_computer_outlast_the_balance_of_a_computer_that_does_not_know_of_them()
    {
        var device = Played(wins: 1);
        LogIn(device, "ann");
        string ann = device.Id;
        device.Profile.Grant([new(GameRewardType.Coin, 500)], RewardSource.Purchase);
        LogIn(device, "bob");
        _server.SetProfile(ann, new() { ["Gold"] = 70, ["BoughtCoins"] = "" });

        LogIn(device, "ann");

        Assert.Equal(570, device.Coins);
    }

    [Fact]
    public void Coins_bought_before_the_accounts_own_have_come_are_added_to_them()
    {
        var device = Played(wins: 0);
        LogIn(device, "ann");
        device.Profile.Grant([new(GameRewardType.Coin, 500)], RewardSource.Purchase);
        LogIn(device, "bob");
        _server.Loses = static (_, request) => request == "Get tundrelle_userprofile";
        LogIn(device, "ann");

        device.Profile.Grant([new(GameRewardType.Coin, 300)], RewardSource.Purchase);
        _server.Loses = static (_, _) => false;
        device.World.Run(10);

        Assert.Equal(865, device.Coins);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void An_episode_box_is_paid_once_to_whoever_has_won_it(int isPaid)
    {
        var device = Played(wins: UserProfile.EpisodeTotalLevels);
        LogIn(device, "ann");
        if (isPaid == 1)
            device.World.Preferences.SetInt(UserProfile.EpisodeRewardKey(1), 1);
        LogIn(device, "bob");

        LogIn(device, "ann");

        Assert.Equal((21, isPaid), (device.Unlocked, device.World.Preferences.GetInt(UserProfile.EpisodeRewardKey(1))));
    }

    [Fact]
    public void The_box_of_the_games_last_episode_waits_for_its_owner()
    {
        var device = Played(wins: 0);
        LogIn(device, "ann");
        int last = UserProfile.lastUnlokedLevel = UserProfile.TotalLevels;
        device.Profile.CreatenodeWithDefaultValue(last, "");
        var record = device.Profile.GetLevelData(last, "")! with { LevelScore = 1000, LevelStar = 1 };
        device.Profile.UpdateLevelData(record, doSaveXML: true, "");
        device.Cloud.UpdateUserLevelData(record);

        LogIn(device, "bob");
        LogIn(device, "ann");

        Assert.Equal((last, ChestState.Claimable), (device.Unlocked, EpisodeChest.StateOf(device.Profile.InGameEpisodes)));
    }

    [Fact]
    public void Another_person_can_win_the_episode_boxes_that_the_former_one_has_claimed()
    {
        var device = Played(wins: 1);
        LogIn(device, "ann");
        device.World.Preferences.SetInt(UserProfile.EpisodeRewardKey(1), 1);

        LogIn(device, "bob");

        Assert.False(device.World.Preferences.Has(UserProfile.EpisodeRewardKey(1)));
    }

    [Theory]
    [InlineData("Query tundrelle_userprofile")]
    [InlineData("Update tundrelle_userprofile")]
    [InlineData("Update tundrelle_userleveldata")]
    public void A_failed_check_or_upload_leaves_the_progress_with_the_former_account(string lost)
    {
        var device = Played(wins: 2);
        LogIn(device, "ann");
        _server.Loses = (_, request) => request == lost;
        device.Win(3, 1000, 1);
        device.Earn(5);

        Assert.False(LogIn(device, "bob"));

        Assert.Equal((4, "ann"), (device.Unlocked, _server.Profile(device.Id).Text("FB_Id")));
    }

    [Fact]
    public void An_accounts_progress_that_did_not_come_is_fetched_without_the_players_help()
    {
        _server.SetProfile("test:ann", new() { ["FB_Id"] = "ann", ["LastUnlockedLevel"] = 2, ["Gold"] = 70 });
        var device = Played(wins: 0);
        _server.Loses = static (_, request) => request == "Get tundrelle_userprofile";
        LogIn(device, "ann");
        device.World.Run(20);
        Assert.Equal(("test:ann", 50), (device.Id, device.Coins));

        _server.Loses = static (_, _) => false;
        device.World.Run(10);

        Assert.Equal(70, device.Coins);
    }

    [Fact]
    public void Friends_bring_their_best_profile_and_the_scores_of_levels_that_they_have_won()
    {
        LogIn(Played(wins: 3, score: 700), "ann");
        LogIn(Played(wins: 1), "bob");
        var device = Played(wins: 0);

        var friends = device.Answer<List<FriendsAllData>?>((cloud, then) => cloud.GetFriendsLastUnlockedLevels(["ann", "nobody", "bob"], then))!;
        var scores = device.Answer<List<FriendsLevelData>?>((cloud, then) => cloud.GetUserFriendsLevelsScore(2, friends, then));

        Assert.Equal([("ann", 4), ("bob", 2)], friends.Select(static friend => (friend.FB_Id, friend.LastUnlockedLevel)));
        Assert.Equal([new FriendsLevelData("ann", 2, 700)], scores);
    }

    private static bool LogIn(Device device, string socialId) => device.Answer<bool>((cloud, then) =>
    {
        SocialAccount.MeId = socialId;
        cloud.CheckIfUserProfileExist(socialId, then);
    });

    private Device Played(int wins, int score = 1000)
    {
        var device = new Device(_server.BackEnd());
        for (int level = 1; level <= wins; level++)
            device.Win(level, score, 1);
        return device;
    }
}
