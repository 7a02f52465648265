using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Tests.Services;

public class WebServerTests
{
    private readonly RecordingHttp _http = new();
    private readonly RecordingBrowser _browser = new();
    private readonly World _world;
    private readonly UserProfile _profile;

    public WebServerTests()
    {
        _world = new(new() { Http = _http, Browser = _browser, Content = ShippedContent.All });
        _world.Log.Sink = static _ => { };
        KeyManager.Initialize("""{ "WebHost": "example.org", "RateUsURL_google": "https://example.org/rate" }""");
        _profile = new SceneObject(_world, "UserProfile").Add<UserProfile>();
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("""{ "WebHost": "http://example.org" }""")]
    [InlineData("""{ "WebHost": "no host" }""")]
    public void Without_a_usable_host_nothing_is_sent_and_the_time_is_the_worlds(string settings)
    {
        KeyManager.Initialize(settings);
        var answers = new List<object?>();
        WebServer.GetServerTime(time => answers.Add(time == _world.UtcNow));
        WebServer.SendPasswordMail("a@example.org", answer => answers.Add(answer));
        _profile.CallCommnetFunc("Nice", isTaken => answers.Add(isTaken));
        Assert.Empty(answers);
        _world.Run(1);
        Assert.Equal([true, MailAnswer.ConnectionError, false], answers);
        Assert.Empty(_http.Requests);
    }

    [Theory]
    [InlineData(200, " 2027-02-03 14:05:06\n", true)]
    [InlineData(200, "2027-02-03T15:05:06+01:00", true)]
    [InlineData(200, "<html>", false)]
    [InlineData(500, "2027-02-03 14:05:06", false)]
    public void The_server_time_is_read_as_universal_time(int status, string body, bool isTime)
    {
        _http.Answer = _ => WebAnswer.Ok(body) with { Status = status };
        var times = new List<DateTime?>();
        WebServer.GetOfferTime(times.Add);
        _world.Run(1);
        Assert.Equal([isTime ? new DateTime(2027, 2, 3, 14, 5, 6) : null], times);
        Assert.Equal("https://example.org/pelgames2/pelapi/GetServerTime.php", _http.Requests[0].Address.AbsoluteUri);
    }

    [Fact]
    public void A_host_that_does_not_tell_the_time_of_server_offers_is_reported_once()
    {
        List<string> log = [];
        _world.Log.Sink = log.Add;
        _http.Answer = static _ => new(404, []);
        WebServer.GetOfferTime(static _ => { });
        WebServer.GetOfferTime(static _ => { });
        _world.Run(1);
        Assert.Contains("/pelgames2/pelapi/GetServerTime.php", Assert.Single(log));
    }

    [Theory]
    [InlineData(200, " TRUE\n", MailAnswer.Sent)]
    [InlineData(200, "false", MailAnswer.Refused)]
    [InlineData(404, "true", MailAnswer.ConnectionError)]
    public void A_mail_counts_as_sent_only_when_the_service_confirms(int status, string body, MailAnswer expected)
    {
        _http.Answer = _ => WebAnswer.Ok(body) with { Status = status };
        var answers = new List<MailAnswer>();
        WebServer.SendVerificationMail("a@example.org", answers.Add);
        _world.Run(1);
        Assert.Equal([expected], answers);
        Assert.Equal([new("mailid", "a@example.org")], _http.Requests[0].Form);
    }

    [Fact]
    public void Ids_cannot_add_to_the_query_of_a_share_image()
    {
        WebServer.RequestShareImage("ahead_single", "1", "2&type=x", static _ => { });
        Assert.Equal("?type=ahead_single&fbid1=1&fbid2=2%26type%3Dx", _http.Requests[0].Address.Query);
    }

    [Fact]
    public void A_comment_is_sent_untrimmed_unless_it_is_blank()
    {
        _profile.CallCommnetFunc(" \n");
        _profile.CallCommnetFunc(" Nice ");
        var form = Assert.Single(_http.Requests).Form!;
        Assert.Equal(["AppVersion", "OS", "platform", "Model", "isPaying", "Comment", "appname"], form.Select(static field => field.Key));
        Assert.Equal(" Nice ", form[5].Value);
    }

    [Theory]
    [InlineData(false, 200, "true", 7, 1)]
    [InlineData(false, 200, "no", 7, 2)]
    [InlineData(true, 200, "true", 2, 2)]
    [InlineData(false, 500, "true", 7, 0)]
    public void The_answer_to_a_campaign_record_is_stored(bool updatesId, int status, string body, int fields, int state)
    {
        _http.Answer = _ => WebAnswer.Ok(body) with { Status = status };
        _profile.GAID = "NA";
        _profile.Start(_profile.SendCampaignDataWithDelay(updatesId));
        _world.Run(1);
        Assert.Equal((fields, state), (_http.Requests[0].Form!.Count, _world.Preferences.GetInt("FetchDeferredAppLinkData")));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void The_player_has_rated_only_when_the_store_page_opened(bool hasStore, int opened)
    {
        if (!hasStore)
            KeyManager.Initialize("{}");
        _profile.OpenApplicationReviewPage();
        Assert.Equal((opened, opened), (_browser.Opened.Count, _world.Preferences.GetInt("RateUsDone")));
    }

    [Fact]
    public void An_event_ends_at_its_stored_time_or_else_now()
    {
        var end = Countdown.In(TimeSpan.FromHours(5));
        end.Save("End");
        Assert.Equal(end.End, _profile.GetEventCompletionTime("2030-01-01 00:00:00", "End"));
        Assert.Equal(_world.UtcNow, _profile.GetEventCompletionTime("2030-01-01 00:00:00", "Missing"));
    }
}
