using Tundrelle.Aws;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Accounts;
using Tundrelle.Game.Accounts.Email;
using Tundrelle.Game.Accounts.Records;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Tests.Cloud;

namespace Tundrelle.Game.Tests.Accounts;

public class EmailAccountTests
{
    private const int NeverRandomAvatar = 24;
    private const string First = "first-secret", Second = "second-secret";

    private readonly string _address = $"p{Guid.NewGuid():N}@example.org";
    private readonly TestServer _server = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_account_carries_the_progress_to_a_second_data_folder_and_no_password_is_kept(bool onAws)
    {
        var settings = onAws ? Moto.NewSettings() : null;
        BackEnd Connect() => settings is null ? _server.BackEnd() : Moto.Open(settings);
        var home = new AccountGame(backEnd: Connect(), unlock: 9, demo: true);
        home.Open("SettingsScreen").Click("btn-account", "btn-signup").Type(_address, First, First).Click("btn-send", "btn-confirm", "btn-ok");
        home.Click("btn-account").Type(_address, First).Click("btn-send", "btn-account");
        Assert.Equal("8", home.TextOf("Text-LevelCompleted"));
        home.Click("btn-password").Type(First, Second, Second).Click("btn-send");
        Assert.True(home.Shows("SuccessContent"));
        string player = UserProfile.uniqueId;
        DataBaseManager.instance.SetPlayersAvatarId(NeverRandomAvatar);
        home.Run(1);

        var away = new AccountGame(backEnd: Connect(), demo: true).Open("SettingsScreen").Click("btn-account").Type(_address, First).Click("btn-send");
        Assert.Equal(("The password does not match.", 1), (away.TextOf("txt_result"), UserProfile.lastUnlokedLevel));
        away.Type(_address, Second).Click("btn-send");
        Assert.Equal((player, 9, _address), (UserProfile.uniqueId, UserProfile.lastUnlokedLevel, UserProfile.UserEmailId));
        Assert.EndsWith(GDPRController.instance.GetEncryptedUniqueId(player), away.TextOf("txt-playerid"));
        Assert.Same(UserAvatar.PictureOf(NeverRandomAvatar), away.World.Find("btn-avatar")!.GetBelow<SetUserImage>()!.imgUser!.Picture);

        away.Quit();
        home.Quit();
        var tables = settings is null ? _server.Tables : Moto.Operator(settings).Tables;
        string record = tables.Get(Schema.EmailAccounts, Schema.EmailAccounts.Key(_address)).Value!.ToString();
        Assert.Contains("pbkdf2-sha256$600000$", record);
        Assert.DoesNotContain("-secret", record + home.Everything + away.Everything);
    }

    [Fact]
    public void The_outbox_sets_a_forgotten_password_and_another_account_takes_over_no_levels()
    {
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: 9, demo: true);
        string player = UserProfile.uniqueId;
        AddAccount("old@example.org", player, PasswordVerifier.Of(First));
        AddAccount(_address, "local:other", First);
        game.Open("PelLoginScreen").Type("old@example.org", First).Click("btn-send");
        game.Open("PelLogoutScreen").Click("btn-logout");
        Assert.Equal((false, 9), (AccountManager.IsLoggedIn, UserProfile.lastUnlokedLevel));

        game.Open("PelLoginScreen").Type(_address, First).Click("btn-send");
        Assert.False(AccountManager.IsLoggedIn, "a record without a verifier let its plain password in");
        game.Click("btn-forgot").Type(_address).Click("btn-send").Type(Second).Click("btn-new-password", "btn-ok").Type(_address, Second).Click("btn-send");
        Assert.Equal(("local:other", 1), (UserProfile.uniqueId, UserProfile.lastUnlokedLevel));
        Assert.Equal(9, _server.Profile(player).Int("LastUnlockedLevel"));
    }

    [Fact]
    public void A_second_person_who_signs_up_on_the_device_begins_anew_and_the_first_keeps_their_levels()
    {
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: 9, demo: true).Open("SettingsScreen");
        Assert.Equal([9, 1, 9], new[] { SignUp("ann@example.org"), SignUp("ben@example.org"), LogIn("ann@example.org") });

        int SignUp(string address)
        {
            if (AccountManager.IsLoggedIn)
                game.Click("btn-account", "btn-logout");
            game.Click("btn-account", "btn-signup").Type(address, First, First).Click("btn-send", "btn-confirm", "btn-ok");
            return LogIn(address);
        }

        int LogIn(string address)
        {
            if (AccountManager.IsLoggedIn)
                game.Click("btn-account", "btn-logout");
            game.Click("btn-account").Type(address, First).Click("btn-send").Run(1);
            return UserProfile.lastUnlokedLevel;
        }
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void The_second_to_sign_up_before_any_login_is_another_person_if_the_first_address_was_confirmed(bool isConfirmed, bool isSamePlayer)
    {
        var game = new AccountGame(backEnd: _server.BackEnd(), unlock: 9, demo: true).Open("SettingsScreen");
        string guest = UserProfile.uniqueId;
        SignUp("ann@example.org", isConfirmed);
        SignUp("ben@example.org", isConfirmed: true);

        game.Click("btn-account").Type("ben@example.org", First).Click("btn-send").Run(1);

        Assert.Equal((isSamePlayer, 9), (UserProfile.uniqueId == guest, UserProfile.lastUnlokedLevel));

        void SignUp(string address, bool isConfirmed)
        {
            game.Click("btn-account", "btn-signup").Type(address, First, First).Click("btn-send");
            if (isConfirmed)
                game.Click("btn-confirm");
            else
                game.PressBack();
            game.Click("btn-ok");
        }
    }

    [Fact]
    public void The_mail_service_gets_only_the_address_and_each_refusal_is_told()
    {
        var http = new RecordingHttp();
        var game = new AccountGame(http: http).Open("PelSignupScreen").Type(_address, First, Second).Click("btn-send");
        Assert.Equal("The password does not match.", game.TextOf("txt_result"));
        Assert.Empty(http.Requests);

        game.Type(_address, First, First).Click("btn-send");
        Assert.Equal("CommonPopup", AccountGame.Top);
        game.PressBack();
        Assert.Equal("There is an account with this address already.", game.Click("btn-send").TextOf("txt_result"));

        game.Open("PelLoginScreen").Type("nobody@example.org", First).Click("btn-send");
        Assert.Equal("There is no account with this address.", game.TextOf("txt_result"));
        Assert.Equal(_address, game.Type(_address, First).Click("btn-send").TextOf("txt-email"));
        http.Answer = static _ => WebAnswer.Ok(" True\n");
        Assert.True(game.Click("btn-send").Shows("SuccessContent"));
        Assert.False(AccountManager.IsLoggedIn);
        Assert.All(http.Requests, request => Assert.Equal(("/aws/mail/email.php", $"[mailid, {_address}]"), (request.Address.AbsolutePath, string.Concat(request.Form!))));
    }

    [Fact]
    public void A_login_that_has_timed_out_does_not_change_the_player_later()
    {
        var (game, service) = (new AccountGame(backEnd: _server.BackEnd(), demo: true), new SlowAccounts());
        AccountManager.instance.Service = service;
        string guest = UserProfile.uniqueId;
        game.Open("PelLoginScreen").Type(_address, First).Click("btn-send");

        game.Run(15);
        Assert.Equal("CommonPopup", AccountGame.Top);
        service.AnswerLogin!(UserCustomLoginResponse.RequestSuccessfullyDone, "local:other");
        game.Run(1);

        Assert.Equal((guest, false), (UserProfile.uniqueId, AccountManager.IsLoggedIn));
    }

    [Fact]
    public void Without_a_mail_service_the_settings_offer_no_account() => Assert.False(new AccountGame().Open("SettingsScreen").Shows("btn-account"));

    [Theory]
    [InlineData("ab@cd.ef", true)]
    [InlineData("a.b@mail.example.org", true)]
    [InlineData("a@192.168.0.1", true)]
    [InlineData("a@300.168.0.1", false)]
    [InlineData("ab@c.org", false)]
    [InlineData("ab@example", false)]
    [InlineData("a@aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.aaaaaaaaaa.!", false)]
    public void Addresses_are_checked_without_backtracking(string text, bool isAddress) => Assert.Equal(isAddress, AccountForm.IsAddress(text));

    private sealed class SlowAccounts : IAccounts
    {
        public Action<UserCustomLoginResponse, string>? AnswerLogin { get; private set; }

        public void LogIn(string email, string password, Action<UserCustomLoginResponse, string> then) => AnswerLogin = then;

        public void SignUp(string email, string password, Action<UserCustomLoginResponse> then) => throw new NotSupportedException();

        public void Resend(string email, Action<UserCustomLoginResponse> then) => throw new NotSupportedException();

        public void Forgot(string email, Action<UserCustomLoginResponse> then) => throw new NotSupportedException();

        public void ChangePassword(string email, string oldPassword, string newPassword, Action<UserCustomLoginResponse> then) => throw new NotSupportedException();
    }

    private void AddAccount(string address, string player, string password)
        => _server.Tables.Put(Schema.EmailAccounts, new() { ["Email_Id"] = address, ["Password"] = password, ["Unique_Id"] = player, ["Verified"] = 1 });
}
