using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Adverts;
using Tundrelle.Game.Tests.Services;

namespace Tundrelle.Game.Tests.Profile.Adverts;

public sealed class AdvertTests
{
    private readonly ProfileWorld _game = new();

    [Theory]
    [InlineData(5, null)]
    [InlineData(10, "2")]
    [InlineData(28, "7")]
    public void Videos_are_counted_and_reported_per_session(int videos, string? average)
    {
        var preferences = _game.World.Preferences;
        preferences.SetInt("SessionCount", 3);
        var reports = new RecordedReports();
        for (int video = 0; video < videos; video++)
            _game.Profile.UpdateTotalAdsSeen(reset: false, isRescue: video == 0);

        Assert.Equal(average, reports.FindLast(report => report.Contains("Adwatcher_AVG"))?[^1..]);
        Assert.Equal((1, videos - 1), (preferences.GetInt("TotalRescueAds"), preferences.GetInt("TotalRewardedOtherAds")));
        Assert.Equal((int)Math.Round(100.0 / videos), _game.Profile.Acc_ParacentCal("TotalRescueAds", "TotalAdsSeen"));

        _game.Profile.UpdateTotalAdsSeen(reset: true, isRescue: false);
        Assert.Equal(0, _game.Profile.Acc_ParacentCal("SessionCount", "TotalAdsSeen"));
    }

    [Fact]
    public void The_promoted_games_are_replaced_and_stored()
    {
        var promoted = new OtherGamesBanner(7) { GameName = "Second", PlatformName = "desktop" };
        _game.Profile.AddDataToSpotAdXML([new(3)]);
        _game.Profile.AddDataToSpotAdXML([new(0), promoted]);

        _game.Restart().Profile.FillSpotAdPriorityList();

        var game = Assert.Single(UserProfile.SpotAdPriorityList);
        Assert.Equal((7, "Second", "", "desktop", "NULL"), (game.ID, game.GameName, game.IconName, game.PlatformName, game.ButtonText));
    }
}
