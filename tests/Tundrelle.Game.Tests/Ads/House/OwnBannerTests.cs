using System.Numerics;
using Tundrelle.Game.Ads.House.OwnBanners;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using static Tundrelle.Game.Ads.House.OwnBanners.BannerAdType;
using H = Tundrelle.Game.Ads.House.OwnBanners.MyHorizontalAlignment;
using V = Tundrelle.Game.Ads.House.OwnBanners.MyVerticalAlignment;

namespace Tundrelle.Game.Tests.Ads.House;

public class OwnBannerTests
{
    private readonly HouseAdGame _game = new(session: 1);
    private readonly StaticBannerAdsController _banner;

    public OwnBannerTests()
    {
        _game.World.View.WindowSize = new(1280, 720);
        _game.Settle();
        _banner = _game.World.Spawn("Screens/Ads/OwnBanner", GameUIController.instance.UICanvas).Get<StaticBannerAdsController>()!;
    }

    [Fact]
    public void The_frame_slides_from_outside_to_its_place()
    {
        (BannerAdType Shape, V Vertical, H Horizontal, Vector2 Anchor, Vector2 Start, Vector2 End)[] cases =
        [
            (SquareBanner, V.BOTTOM, H.CENTER, new(0.5f, 0), new(20, -270), new(20, 30)),
            (SquareBanner, V.CENTER, H.LEFT, new(0, 0.5f), new(20, 525), new(20, 30)),
            (SquareBanner, V.TOP, H.RIGHT, new(1, 1), new(-20, 270), new(-20, -30)),
            (VerticalBanner, V.TOP, H.LEFT, new(0, 1), new(-180, -30), new(20, -30)),
            (VerticalBanner, V.CENTER, H.CENTER, new(0.5f), new(-785, -30), new(20, -30)),
            (VerticalBanner, V.BOTTOM, H.RIGHT, new(1, 0), new(180, 30), new(-20, 30)),
            (HorizontalBanner, V.TOP, H.LEFT, new(0, 1), new(-180, -30), new(20, -30)),
            (HorizontalBanner, V.CENTER, H.CENTER, new(0.5f), new(20, -30), new(20, -30)),
        ];
        var frame = _banner.AdViewPanel.Object.Rect!;
        foreach (var (shape, vertical, horizontal, anchor, start, end) in cases)
        {
            _banner.DisableBannerAd();
            _banner.ShowAds(shape, new(vertical, horizontal, new(20, 30)), Vector3.One);
            Assert.Equal((anchor, start), (frame.Pivot, frame.AnchoredPosition));
            _game.World.Run(0.7);
            Assert.Equal(end, frame.AnchoredPosition);
        }
    }

    [Fact]
    public void The_games_take_turns_by_priority_without_those_that_are_off_or_lack_the_shape()
    {
        var games = _banner.Object.GetAllBelow<BannerAdDetails>().ToList();
        (games[1].squareBannerImages, games[2].setPriority) = ("", 9);
        Assert.Equal("Marrowind Quenlow Marrowind", Turns(SquareBanner));
        games[2].IsEnableForAd = false;
        Assert.DoesNotContain("Marrowind", Turns(VerticalBanner));

        string Turns(BannerAdType shape)
        {
            _banner.Object.Active = false;
            _banner.Object.Active = true;
            _banner.ShowAds(shape, default, Vector3.One);
            _game.World.Run(1);
            return string.Join(' ', Enumerable.Range(0, 3).Select(_ =>
            {
                var game = _banner.currentDisplayedBannerAd!;
                Assert.Equal((game.PictureFor(shape), game.buttonProperties.spriteImages), (_banner.BannerAdsObject.Picture, _banner.btnPlay.Get<Engine.Ui.Image>()!.Picture));
                _game.World.Run(4);
                return game.gameName;
            }));
        }
    }

    [Fact]
    public void It_hides_in_a_view_that_is_upright_or_too_wide()
    {
        _game.World.View.WindowSize = new(1400, 700);
        _banner.ShowAds(SquareBanner, default, Vector3.One);
        Assert.Equal((false, true, false, false), (IsShownAt(1400), IsShownAt(1500), IsShownAt(1700), IsShownAt(500)));

        bool IsShownAt(float width)
        {
            _game.World.View.WindowSize = new(width, 700);
            _game.World.Run(0.5);
            return _banner.MainContent.LocalScale.X > 0;
        }
    }

    [Fact]
    public void Its_buttons_follow_the_language_and_open_the_store_and_the_remove_ads_offer()
    {
        _banner.ShowAds(SquareBanner, new(V.CENTER, H.CENTER), Vector3.One);
        LocaleManager.instance.ChangeLocale(LocaleManager.instance.GetLocaleFromCode("RU"));
        Assert.Equal(("ИГРАТЬ", "Без рекламы"), (_banner.btnPlay.Caption.Text, _banner.RemoveAdsText.Text));
        foreach (string button in (string[])["btnPlay", "btnRemoveAds"])
        {
            _game.World.Run(1);
            _game.World.Input.ReportClick(_game.World.View.ToPixel(_game.World.Find(button)!.Children[0].Position));
        }
        _game.World.Run(1);
        Assert.Equal(("?id=example.quenlow", "RemoveAdsInfoPopup"), (Assert.Single(_game.Browser.Opened).Query, HouseAdGame.Top));
    }
}
