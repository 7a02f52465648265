using System.Xml.Linq;
using Tundrelle.Aws;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Accounts;
using Tundrelle.Game.Accounts.Legal;
using Tundrelle.Game.Ads.House.Downloads;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Cloud;

namespace Tundrelle.Game.Tests.Accounts;

public class ErasureTests
{
    private static readonly DateTime s_deadline = new(2026, 3, 17, 23, 59, 0);

    private readonly TestServer _server = new();

    [Fact]
    public void A_start_after_the_deadline_leaves_only_what_is_not_the_players()
    {
        string[] foreign = ["Banners/mine.png", "Level-1.xml", "SpotAdData/Icon/mine.png", "holiday/UserData.xml", "notes.txt", "settings.json"];
        var store = new MemoryStore();
        foreach (string name in foreign)
            store.Write(name, "{}"u8.ToArray());
        var game = new AccountGame(store, unlock: 9, demo: true);
        string guest = UserProfile.uniqueId;
        DataBaseManager.instance.ChangeAccount("local:account", isAnotherUser: false);
        FillTables(CloudLink.Current.BackEnd.Tables, "local:account", "local:neighbour");
        foreach (string name in (string[])["UserData.xml.damaged-1", "FacebookData.dat", "PracticeStore.xml", "errors.log", "window.txt"])
            store.Write(name, []);
        DownloadedFiles.Write("SpotAdData/Icon/a.png", []);
        new Stamps("Banners/stamps").Set("game", "1");
        XMLParser.SaveXMLToPath(new(new XElement("Level")), DataEncryptor.GetEncryptedString("Level-12.xml"), null, doEncrypt: true, doSavePrefs: false);
        Request(game).Quit();

        var late = new AccountGame(store, days: 8, demo: true);
        Assert.Equal((true, false), (late.World.WantsToRestart, late.World.WantsToEnd));
        late.Quit();
        Assert.Equal(foreign, store.List("").Where(static name => !name.StartsWith("cloud/tables/", StringComparison.Ordinal)));
        Assert.DoesNotContain(guest, late.Everything);
        Assert.DoesNotContain("local:account", late.Everything);
        Assert.Contains("local:neighbour", late.Everything);

        Assert.True(new AccountGame(store, days: 8).WasFirstStart);
        Assert.Equal(1, UserProfile.lastUnlokedLevel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_end_of_the_countdown_erases_the_remote_rows_and_ends_the_program(bool onAws)
    {
        var settings = onAws ? Moto.NewSettings() : null;
        BackEnd Connect() => settings is null ? _server.BackEnd(isRemote: true) : Moto.Open(settings);
        var tables = settings is null ? _server.Tables : Moto.Operator(settings).Tables;
        var first = new AccountGame(backEnd: Connect(), unlock: 30);
        string player = UserProfile.uniqueId;
        FillTables(tables, player);
        tables.PutMany(Schema.Levels, [.. Enumerable.Range(100, 300).Select(level => Schema.Levels.Key(player, level))]);
        var store = Request(first).Quit();
        Assert.Equal("2026-03-17 23:59:00", tables.Get(Schema.ErasureRequests, Schema.ErasureRequests.Key(player)).Value!.Text("Delete_Time"));

        var game = new AccountGame(store, Connect(), days: 7);
        Assert.Equal(("ErasureNotice", "15:44:00"), (AccountGame.Top, game.TextOf("txt-timer")));
        game.Now = s_deadline;
        game.Run(5);
        Assert.True(game.World.WantsToEnd);
        Assert.Empty(game.Quit().List(""));
        Assert.DoesNotContain(Schema.All.SelectMany(table => tables.Scan(table).Value), row => row.ToString().Contains(player));
    }

    [Fact]
    public void The_notice_stays_until_the_erasure_is_cancelled_and_then_nothing_is_lost()
    {
        var first = Request(new(backEnd: _server.BackEnd(), unlock: 9));
        Assert.Equal("March 17, 2026 11:59 PM UTC", first.TextOf("txt-date"));
        var game = new AccountGame(first.Quit(), _server.BackEnd(), days: 1);
        game.PressBack();
        Assert.Equal("QuitConfirm-Game", AccountGame.Top);
        game.PressBack();

        _server.IsReachable = false;
        game.Click("btn-cancel").PressBack();
        Assert.Equal(("ErasureNotice", s_deadline), (AccountGame.Top, ErasureRequest.Deadline));
        _server.IsReachable = true;
        game.Click("btn-cancel");
        Assert.NotEqual("ErasureNotice", AccountGame.Top);
        game.Now = s_deadline.AddDays(1);
        game.Run(2);

        var later = new AccountGame(game.Quit(), _server.BackEnd(), days: 9);
        Assert.Equal((false, 9, null), (later.WasFirstStart, UserProfile.lastUnlokedLevel, ErasureRequest.Deadline));
        Assert.Empty(_server.Tables.Scan(Schema.ErasureRequests).Value);
    }

    [Fact]
    public void A_cancellation_is_not_confirmed_once_the_erasure_has_begun()
    {
        var store = Request(new(backEnd: _server.BackEnd(isRemote: true), unlock: 9)).Quit();
        var game = new AccountGame(store, _server.BackEnd(isRemote: true), days: 7) { Now = s_deadline };
        Assert.True(game.World.RunUntil(static () => DataErasure.instance.IsErasing));
        bool? isKept = null;
        ErasureRequest.Cancel(answer => isKept = answer);
        game.Run(5);
        Assert.Equal((false, true), (isKept, game.World.WantsToEnd));
    }

    [Fact]
    public void Another_device_learns_of_the_request_and_of_its_cancellation()
    {
        var home = Request(new(backEnd: _server.BackEnd(), unlock: 9));
        string player = UserProfile.uniqueId;
        var away = new AccountGame(backEnd: _server.BackEnd());
        DataBaseManager.instance.ChangeAccount(player, isAnotherUser: false);
        away.Run(2);
        Assert.Equal(("ErasureNotice", s_deadline), (AccountGame.Top, ErasureRequest.Deadline));

        home.Click("btn-cancel");
        Assert.Equal("MainMenu", AccountGame.Top);
        var late = new AccountGame(away.Quit(), _server.BackEnd(), days: 8);
        Assert.Equal((false, 9, null), (late.World.WantsToRestart, UserProfile.lastUnlokedLevel, ErasureRequest.Deadline));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_erased_comes_back_from_another_device_only_if_the_player_cancels_there(bool isCancelled)
    {
        var home = Request(new(backEnd: _server.BackEnd(isRemote: true), unlock: 9));
        string player = UserProfile.uniqueId;
        var away = new AccountGame(backEnd: _server.BackEnd(isRemote: true));
        DataBaseManager.instance.ChangeAccount(player, isAnotherUser: false);
        away.Run(2);
        var store = away.Quit();
        Assert.True(new AccountGame(home.Quit(), _server.BackEnd(isRemote: true), days: 8).World.WantsToRestart);

        away = new(store, _server.BackEnd(isRemote: true), days: 8);
        Assert.Equal("ErasureNotice", AccountGame.Top);
        if (isCancelled)
            away.Click("btn-cancel");
        away = new(away.Quit(), _server.BackEnd(isRemote: true), days: 9);
        Assert.Equal(!isCancelled, away.World.WantsToRestart);
        away.Quit();
        Assert.Equal(isCancelled, Schema.All.SelectMany(table => _server.Tables.Scan(table).Value).Any(row => row.ToString().Contains(player)));
    }

    [Fact]
    public void Remote_rows_stay_when_the_cloud_has_not_confirmed_the_request()
    {
        var store = Request(new(backEnd: _server.BackEnd(isRemote: true), unlock: 9)).Quit();
        _server.Loses = static (_, request) => request == $"Get {Schema.ErasureRequests.Name}";
        Assert.True(new AccountGame(store, _server.BackEnd(isRemote: true), days: 8).World.WantsToRestart);
        Assert.Single(_server.Tables.Scan(Schema.Profiles).Value);
    }

    [Fact]
    public void A_request_stays_with_the_account_that_made_it()
    {
        var game = Request(new(backEnd: _server.BackEnd(), unlock: 9));
        string requester = UserProfile.uniqueId;
        DataBaseManager.instance.ChangeAccount("local:neighbour", isAnotherUser: true);
        game.Run(2);
        var late = new AccountGame(game.Quit(), _server.BackEnd(), days: 8);
        Assert.Equal((false, null), (late.World.WantsToRestart, ErasureRequest.Deadline));

        DataBaseManager.instance.ChangeAccount(requester, isAnotherUser: true);
        late.Run(2);
        Assert.Equal(late.Now.AddDays(1), ErasureRequest.Deadline);
    }

    [Fact]
    public void A_request_that_arrives_while_the_map_is_open_is_shown_at_once()
    {
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: 9).Click("btn-play");
        game.Run(8);
        _server.SetProfile(UserProfile.uniqueId, new() { ["delete_request_status"] = 1, ["delete_request_timestamp"] = "2000000000" });
        DataBaseManager.instance.GetUserProfileData("");
        game.Run(2);
        Assert.Equal("ErasureNotice", AccountGame.Top);
        Assert.NotNull(game.World.Find(EpisodeScreenManager.ScreenName));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_request_that_somebody_else_wrote_into_the_rows_erases_nothing_before_the_player_could_cancel_it(bool isCancelled)
    {
        var first = new AccountGame(backEnd: _server.BackEnd(isRemote: true), unlock: 9);
        string player = UserProfile.uniqueId;
        var store = first.Quit();
        _server.Tables.Put(Schema.ErasureRequests, Schema.ErasureRequests.Key(player));
        _server.SetProfile(player, new() { ["delete_request_status"] = 1, ["delete_request_timestamp"] = "1000000000" });

        var game = new AccountGame(store, _server.BackEnd(isRemote: true), days: 1);
        Assert.Equal(("ErasureNotice", game.Now.AddDays(1)), (AccountGame.Top, ErasureRequest.Deadline));

        game = new AccountGame(game.Quit(), _server.BackEnd(isRemote: true), days: 30);
        Assert.Equal((false, "ErasureNotice", "00:10:00"), (game.World.WantsToRestart, AccountGame.Top, game.TextOf("txt-timer")));
        if (isCancelled)
            game.Click("btn-cancel");
        game = new AccountGame(game.Quit(), _server.BackEnd(isRemote: true), days: 31);
        Assert.Equal(!isCancelled, game.World.WantsToRestart);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_request_leaves_the_rows_of_an_account_that_the_device_had_before(bool isMailLoggedIn, bool hasProfile)
    {
        var game = new AccountGame(backEnd: _server.BackEnd(isRemote: true), unlock: 9);
        string mailPlayer = UserProfile.uniqueId;
        DataBaseManager.instance.ChangeAccount(mailPlayer, isAnotherUser: false);
        game.Run(2);
        UserProfile.UserEmailId = isMailLoggedIn ? "ann@example.org" : "NA";
        if (hasProfile)
            _server.SetProfile("local:bob", new() { ["FB_Id"] = "bob", ["LastUnlockedLevel"] = 2 });
        DataBaseManager.instance.CheckIfUserProfileExist("bob", static _ => { });
        game.Run(2);
        Assert.Equal(9, UserProfile.lastUnlokedLevel);
        string bob = UserProfile.uniqueId;
        var late = new AccountGame(Request(game).Quit(), _server.BackEnd(isRemote: true), days: 8);
        Assert.True(late.World.WantsToRestart);
        Assert.Null(_server.Tables.Get(Schema.Profiles, Schema.Profiles.Key(bob)).Value);
        Assert.Equal(9, _server.Profile(mailPlayer).Int("LastUnlockedLevel"));
    }

    [Fact]
    public void A_request_leaves_the_rows_of_somebody_who_has_signed_up_but_not_logged_in_yet()
    {
        var http = new RecordingHttp { Answer = static _ => WebAnswer.Ok("true") };
        var game = new AccountGame(backEnd: _server.BackEnd(isRemote: true), unlock: 9, http: http);
        string ben = UserProfile.uniqueId;
        AccountManager.instance.Service!.SignUp("ben@example.org", "secret", static _ => { });
        game.Run(2);
        DataBaseManager.instance.ChangeAccount("local:ann", isAnotherUser: false);
        game.Run(2);

        var late = new AccountGame(Request(game).Quit(), _server.BackEnd(isRemote: true), days: 8, http: http);

        Assert.True(late.World.WantsToRestart);
        Assert.Equal(9, _server.Profile(ben).Int("LastUnlockedLevel"));
        Assert.Single(_server.Tables.Scan(Schema.EmailAccounts).Value);
    }

    [Fact]
    public void The_powers_and_theme_levels_of_the_others_on_the_device_outlast_an_erasure()
    {
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: 9);
        string ann = UserProfile.uniqueId;
        UserProfile.instance!.GetThemeLevelDetails("Halloween");
        UserProfile.instance.CreatenodeWithDefaultValue(2, "Halloween");
        UserProfile.instance.SetPowerCount(PowerId.Hammer, 9, PowerSetOperation.PurchasedByCoin, isPowerUsed: false);
        string prize = $"ThemeRewardsClaimed_{UserProfile.CurrentTheme}";
        game.World.Preferences.SetInt(prize, 1);
        DataBaseManager.instance.ChangeAccount("local:bob", isAnotherUser: true);
        game.Run(2);
        var late = new AccountGame(Request(game).Quit(), _server.BackEnd(), days: 8);
        Assert.True(late.World.WantsToRestart);

        game = new(late.Quit(), _server.BackEnd(), days: 8);
        Assert.True(game.WasFirstStart);
        Assert.False(game.World.Preferences.Has(prize));
        DataBaseManager.instance.ChangeAccount(ann, isAnotherUser: false);
        game.Run(2);
        Assert.Equal(1, game.World.Preferences.GetInt(prize));
        UserProfile.instance!.GetThemeLevelDetails("Halloween");
        Assert.Equal((2, 9), (UserProfile.Theme_lastUnlokedLevel, UserProfile.instance.GetPowerCount(PowerId.Hammer)));
    }

    [Fact]
    public void Coins_that_somebody_else_has_bought_on_the_device_outlast_an_erasure()
    {
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: 9);
        string ann = UserProfile.uniqueId;
        game.World.Preferences.SetInt("DeviceNumber", 17); // not the one that the next world would draw
        UserProfile.instance!.Grant([new(GameRewardType.Coin, 500)], RewardSource.Purchase);
        DataBaseManager.instance.ChangeAccount("local:bob", isAnotherUser: true);
        game.Run(2);
        _server.SetProfile(ann, new() { ["Gold"] = 70, ["BoughtCoins"] = "" });
        var late = new AccountGame(Request(game).Quit(), _server.BackEnd(), days: 8);

        game = new(late.Quit(), _server.BackEnd(), days: 8);
        UserProfile.instance!.Grant([new(GameRewardType.Coin, 30)], RewardSource.Purchase);
        DataBaseManager.instance.ChangeAccount(ann, isAnotherUser: false);
        game.Run(2);

        Assert.Equal(600, UserProfile.CurrencyBalance);
    }

    [Theory]
    [InlineData("2026-03-11 09:00:00", false)]
    [InlineData("<html>", true)]
    public void The_servers_clock_decides_if_it_answers_with_a_time(string answer, bool isErased)
    {
        var store = Request(new()).Quit();
        Assert.Equal(isErased, new AccountGame(store, days: 30, http: new() { Answer = _ => WebAnswer.Ok(answer) }).World.WantsToRestart);
    }

    [Fact]
    public void Without_an_address_the_legal_screen_opens_the_shipped_pages()
    {
        var game = new AccountGame().Open("LegalScreen").Click("btn-privacy", "btn-terms");
        Assert.Equal(["privacy.html", "terms.html"], game.Browser.Opened.Select(static page => page.Segments[^1]));
    }

    private static AccountGame Request(AccountGame game) => game.Open("SettingsScreen").Click("btn-legal", "btn-erase", "btn-request");

    /// <summary>Gives each player a row in the tables that the game has not written to by itself.</summary>
    private static void FillTables(ITables tables, params string[] players)
    {
        foreach (string player in players)
        {
            foreach (var table in Schema.OfPlayers.Except([Schema.Profiles, Schema.Levels, Schema.ErasureRequests]))
            {
                var row = table.Key(table == Schema.EmailAccounts ? $"{Guid.NewGuid()}@example.org" : player, table.Range?.IsNumber == true ? 1 : "1");
                Assert.True(tables.Put(table, row.With(new() { ["Unique_Id"] = player })).IsDone);
            }
        }
    }
}
