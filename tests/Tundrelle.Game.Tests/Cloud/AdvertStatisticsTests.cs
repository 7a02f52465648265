using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Cloud;

public class AdvertStatisticsTests
{
    private readonly TestServer _server = new();
    private readonly Device _device;

    public AdvertStatisticsTests() => _device = new(_server.BackEnd());

    private Row Totals => _server.Tables.Get(Schema.AdConditions, Schema.AdConditions.Key(DataBaseManager.adtablehashkey)).Value!;

    private Row? Clicks => _server.Tables.Get(Schema.HouseAdverts, Schema.HouseAdverts.Key(_device.Id, "MW")).Value;

    [Fact]
    public void A_device_is_counted_once_and_again_only_after_a_failure()
    {
        foreach (bool isReachable in (bool[])[false, true, true])
        {
            _server.IsReachable = isReachable;
            _device.Cloud.UpdateAdAvailbleUsers();
            _device.Cloud.UpdateAdsAffectedUsers();
            _device.Settle();
        }
        Assert.Equal((1, 1, 0), (Totals.Int("UsersAvailableForAds"), Totals.Int("TotalAffectedUsers"), Totals.Int("TotalAdClicked", -1)));
    }

    [Fact]
    public void Only_a_completed_video_counts_for_the_player()
    {
        int before = _server.Profile(_device.Id).Int("TotalAdsShown");
        _device.Cloud.UpdateAdViewData(AdResponse.Completed, 0.5f);
        _device.Cloud.UpdateAdViewData(AdResponse.Failed, 9);
        _device.Settle();

        Assert.Equal((2, 1, 1), (Totals.Int("TotalButtonClicked"), Totals.Int("TotalAdCompleted"), Totals.Int("TotalAdFailed")));
        Assert.True(_server.Profile(_device.Id).Includes(new() { ["TotalAdsShown"] = before + 1, ["AvgAdsPerSession"] = 0.5m }));
    }

    [Fact]
    public void Clicks_add_up_and_only_a_player_who_is_logged_in_counts_as_such()
    {
        _device.Cloud.UpdateCrossPlatformAdsData("MW", 2, "LifeScreen", 1);
        _device.Settle();
        Assert.Equal(0, Clicks!.Int("FacebookLogin", -1));

        SocialAccount.MeId = "42";
        _device.Cloud.UpdateCrossPlatformAdsData("MW", 7, "LifeScreen", 0);
        _device.Settle();
        Assert.True(Clicks.Includes(new() { ["Banner1"] = 0, ["Banner2"] = 1, ["LifeScreen"] = 2, ["EpisodeClick"] = 0, ["ClickDownload"] = 0, ["FacebookLogin"] = 1 }));
    }

    [Fact]
    public void An_installation_is_recorded_only_after_a_click()
    {
        _device.Cloud.UpdateCrossPlatformAdsStatus("MW");
        _device.Settle();
        Assert.Equal((null, 0), (Clicks, _device.World.Preferences.GetInt("ClickedMW")));

        _device.Cloud.UpdateCrossPlatformAdsData("MW", 1, "EpisodeBanner", 1);
        _device.Cloud.UpdateCrossPlatformAdsStatus("MW");
        _device.Settle();
        Assert.Equal((1, 2), (Clicks!.Int("DownloadStatus"), _device.World.Preferences.GetInt("ClickedMW")));
    }
}
