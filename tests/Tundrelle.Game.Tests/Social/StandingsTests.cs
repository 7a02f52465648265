using System.Numerics;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards.Gifts;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Social;
using Tundrelle.Game.Social.Standings;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using static Tundrelle.Game.Tests.Social.FriendsGame;

namespace Tundrelle.Game.Tests.Social;

public class StandingsTests
{
    private static IEnumerable<string> Markers
        => EpisodeScrollManager.Instance!.markers.Children.Select(static marker => marker.Name).Where(static name => name.StartsWith("FBLevel", StringComparison.Ordinal)).Order();

    [Fact]
    public void The_map_has_one_marker_for_each_level_with_friends_until_the_logout()
    {
        var game = OnMap(new FakeNetwork().WithFriends("a", "b", "c", "d", "unknown"));
        foreach (var (friend, level) in new[] { ("a", 5), ("b", 7), ("c", 5), ("d", 99999) })
            Place(friend, level);

        game.LogIn();
        Assert.Equal(["FBLevelFRImg_1_7", "FBLevelFRImg_2_5"], Markers);

        Manager.Logout();
        Assert.Empty(Markers);
    }

    [Fact]
    public void Friends_on_the_levels_of_gifts_stand_clear_of_the_boxes()
    {
        var game = OnMap(new FakeNetwork().WithFriends("a", "b", "c"), furthest: 11);
        LevelGiftEventController.instance.OnFirstWin(10);
        int[] levels = [.. LevelGiftEventController.instance.lstLevelGiftDetails.Select(static box => box.ShownLevel)];
        foreach (var (friend, level) in new[] { "a", "b", "c" }.Zip(levels))
            Place(friend, level);
        Manager.Login();
        game.World.Run(2);

        var map = EpisodeScrollManager.Instance!;
        Assert.All(levels, level =>
        {
            var picture = map.markers.FindBelow($"FBLevelFRImg_1_{level}")!.FindBelow("user_fb_Image")!.Position;
            Assert.InRange(Vector2.Distance(map.PlaceOf(level) + GiftBox.OnLevelButton, map.markers.ToLocal(picture).AsVector2()), 90, 150);
        });
    }

    [Fact]
    public void A_win_is_ranked_among_the_friends_and_each_gets_one_life_from_there()
    {
        var network = new FakeNetwork().WithFriends("low", "top", "behind");
        var game = OnMap(network);
        Place("low", 3, 1);
        Place("top", 3, 1234567);
        Place("behind", 0);
        game.LogIn().Play(1);

        LevelScreen.Win();
        game.WaitForInput("LevelComplete");
        game.Press("Image-Life");
        game.World.Run(1);

        var cards = game.World.Find("FacebookPanel")!.GetAllBelow<RankCard>();
        Assert.Equal(["top", "Ann", "low"], cards.Select(static card => card.Object.Find<Label>("Text-name")!.Text));
        Assert.Equal(("1,234,567", "top"), (MapLoop.TextOf("Text-score"), network.Requests[0].Ids[0]));
        Assert.Equal([false, false, true], cards.Select(static card => card.lifeButton.Active));
    }

    [Theory]
    [InlineData(4, 5, true)]
    [InlineData(6, 5, false)]
    [InlineData(3, 5, false)]
    [InlineData(4, 9, false)]
    public void Passing_a_friend_on_the_newest_level_is_told_once(int friendLevel, int furthest, bool isTold)
    {
        var network = new FakeNetwork().WithFriends("Bob Ray");
        var game = OnMap(network, furthest);
        Place("Bob Ray", friendLevel);
        game.LogIn();

        FriendPrompts.BragFriend(4);
        Assert.Equal(isTold, LevelScreen.Top == "Facebook-AheadOfFriends");
        if (isTold)
        {
            game.World.Run(1);
            game.Press("btn-share");
            game.WaitForInput(EpisodeScreenManager.ScreenName);
            Assert.Equal("Yeah! I got ahead of Bob", Assert.Single(network.Shares).Title);
        }

        FriendPrompts.BragFriend(4);
        Assert.Equal(EpisodeScreenManager.ScreenName, LevelScreen.Top);
    }

    [Fact]
    public void A_friend_passed_by_a_win_is_shared_with_the_picture_that_the_server_had_time_to_compose()
    {
        var network = new FakeNetwork().WithFriends("bob");
        var game = OnMap(network);
        KeyManager.Initialize("""{ "WebHost": "example.org", "FBPostImage_Path": "https://example.org/posts/" }""");
        Place("bob", 1);
        game.LogIn().Play(1);
        LevelScreen.Win();
        game.WaitForInput("Facebook-AheadOfFriends");

        game.Press("btn-share");
        game.World.Run(2);
        Assert.Equal("?type=ahead_single&fbid1=me&fbid2=bob", ((RecordingHttp)game.World.Options.Http!).Requests[^1].Address.Query);
        Assert.Empty(network.Shares);

        game.WaitForInput("LevelComplete");
        Assert.Equal("https://example.org/posts/ahead_single_me_bob.png", Assert.Single(network.Shares).PhotoUrl);
    }

    [Fact]
    public void A_failed_login_for_a_share_ends_the_celebration_of_an_episode()
    {
        var game = OnMap(new FakeNetwork { Agrees = false });
        EpisodeUnlock.Open(3);
        game.World.Run(1);

        game.Press("btn-share");
        game.Press("btn-ok");

        game.WaitForInput(EpisodeScreenManager.ScreenName);
    }

    [Fact]
    public void A_listed_level_offers_to_connect_after_its_win()
    {
        var game = OnMap(new FakeNetwork());
        Game.Services.FirebaseController.remoteConfig.fb_popup_freq_lc = "1";
        game.Play(1);

        LevelScreen.Win();

        game.WaitForInput("FacebookLogin_LevelCompleted");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_share_logs_in_first_and_is_recorded_once_as_done_or_not(bool isDone)
    {
        var network = new FakeNetwork();
        var game = OnMap(network);
        EpisodeUnlock.Open(3);
        game.World.Run(1);

        game.Press("btn-share");
        Assert.True(game.World.RunUntil(Manager.isUserLoggedIn, 2));
        network.Agrees = isDone;
        game.World.Run(3);
        Assert.Equal(isDone, LevelScreen.Top == EpisodeScreenManager.ScreenName);
        if (!isDone)
            game.Press("btn-close");
        game.World.Run(2);

        Assert.Equal("I've just unlocked Flavor Fountains in Tundrelle by Pellumbra", Assert.Single(network.Shares).Message);
        var row = Assert.Single(Tables.Query(Schema.Sharing, new(UserProfile.uniqueId)).Value);
        Assert.Equal(("EpisodeUnlock", isDone ? 1 : 0), (row.Text("SharingFrom"), row.Int("IsShareDone")));
    }
}
