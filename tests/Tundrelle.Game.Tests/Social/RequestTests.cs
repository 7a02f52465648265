using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Social;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Forms;
using static Tundrelle.Game.Tests.Social.FriendsGame;

namespace Tundrelle.Game.Tests.Social;

public class RequestTests
{
    [Fact]
    public void The_inbox_keeps_one_request_of_a_kind_from_each_sender_and_no_invitation()
    {
        var network = new FakeNetwork().WithInbox("1 ann send_life", "2 ann send_life", "3 ann ask_life", "4 bob invite");
        var game = OnMap(network).LogIn();

        Assert.Equal(["1", "3"], Manager.lstAppRequestsData.Select(static request => request.request_id));
        Assert.Equal(["2", "4"], network.Deleted.Distinct());
        Assert.Equal("2", game.World.Find("btn-inbox")!.Find<Label>("badge/txt-badge")!.Text);
    }

    [Fact]
    public void Accepting_pays_the_ticked_lives_once_though_the_network_keeps_them_and_answers_pleas_without_a_cooldown()
    {
        var (store, network) = (new MemoryStore(), new FakeNetwork().WithInbox("1 ann send_life", "2 bob send_life", "3 cy send_life", "4 di ask_life"));
        var game = OnMap(network, store: store).LogIn();
        while (LifeController.instance.ReduceLife()) { }

        game.Click("btn-inbox");
        game.FlipRow(1);
        game.Press("btn-acceptAll");
        game.World.Run(1);

        Assert.Equal(2, LifeController.instance.livesCount);
        Assert.Equal(("send_life", "di"), (network.Requests[0].Data, Assert.Single(network.Requests[0].Ids)));
        Assert.True(Manager.canSendLife("di"));

        game.World.Quit();
        OnMap(network, store: store);
        Assert.Equal("2", Assert.Single(Manager.lstAppRequestsData).request_id);
    }

    [Fact]
    public void A_kill_after_any_write_of_an_accepted_life_pays_it_once()
    {
        var store = new RecordingStore();
        var game = OnMap(Inbox(), store: store).LogIn();
        while (LifeController.instance.ReduceLife()) { }
        game.World.Step();

        foreach (var folder in store.Record(() => Accept(game)))
        {
            var again = OnMap(Inbox(), store: folder).LogIn();
            if (Manager.lstAppRequestsData.Count > 0)
                Accept(again);
            Assert.Equal(1, LifeController.instance.livesCount);
        }

        static FakeNetwork Inbox() => new FakeNetwork().WithInbox("1 ann send_life");

        static void Accept(LevelScreen game)
        {
            game.Click("btn-inbox");
            game.Press("btn-acceptAll");
            game.World.Run(1);
        }
    }

    [Fact]
    public void A_plea_stays_when_its_answer_fails()
    {
        var game = OnMap(new FakeNetwork { RequestsTaken = 0 }.WithInbox("1 ann send_life", "2 bob ask_life")).LogIn();

        game.Click("btn-inbox");
        game.Press("btn-acceptAll");
        game.World.Run(1);

        Assert.Equal("2", Assert.Single(Manager.lstAppRequestsData).request_id);
    }

    [Theory]
    [InlineData("Facebook-SendLives", 9, "send_life", new[] { 50, 50, 19 })]
    [InlineData("Facebook-Lives", 1, "ask_life", new[] { 50, 50 })]
    public void A_picker_sends_to_the_ticked_friends_in_batches_until_one_fails(string picker, int taken, string data, int[] batches)
    {
        var network = new FakeNetwork { RequestsTaken = taken }.WithFriends(Enumerable.Range(0, 120).Select(static number => $"f{number}"));
        var game = OnMap(network).LogIn();
        var list = game.Open(picker).GetBelow<TickList>()!;
        Manager.GetPlayingFriendsList();

        game.FlipRow(2);
        game.Press("btn-send");
        game.World.Run(4);

        Assert.Equal((120, false), (list.Rows.Count, list.ToggleSelectAll.IsOn));
        Assert.Equal(batches.Select(count => (data, count)), network.Requests.Select(static request => (request.Data, request.Ids.Count)));
        Assert.DoesNotContain("f2", network.Requests[0].Ids);
        Assert.Equal(data == "ask_life", Manager.canSendLife("f0"));
    }

    [Fact]
    public void Select_all_follows_the_rows_and_names_are_plain_text()
    {
        var network = new FakeNetwork().WithFriends("<size=900>Eve", "bob");
        var game = OnMap(network).LogIn();
        var all = game.Open("Facebook-Lives").FindBelow("select-all")!.Get<Toggle>()!;

        game.Press("select-all");
        game.Press("btn-send");
        game.FlipRow(0);
        Assert.False(all.IsOn);
        game.FlipRow(1);

        Assert.True(all.IsOn);
        Assert.Empty(network.Requests);
        Assert.Equal(Label.Literal("<size=900>Eve"), game.World.Find("row_0")!.Find<Label>("Text-name")!.Text);
    }

    [Theory]
    [InlineData(86400, false)]
    [InlineData(86401, true)]
    [InlineData(-86401, true)]
    public void A_friend_gets_the_next_life_after_more_than_a_day_also_across_a_restart_or_when_the_clock_was_ahead(int seconds, bool canSend)
    {
        var (store, network, now) = (new MemoryStore(), new FakeNetwork().WithFriends("bob"), new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc));
        var game = OnMap(network, store: store, clock: () => now).LogIn();
        Manager.SendAppRequest(RequestKind.SendLife, ["bob"], static _ => { });
        game.World.Run(1);
        game.World.Quit();

        OnMap(network, store: store, clock: () => now.AddSeconds(seconds));

        Assert.Equal((canSend, false), (Manager.canSendLife("bob"), Manager.canSendLife("me")));
    }
}
