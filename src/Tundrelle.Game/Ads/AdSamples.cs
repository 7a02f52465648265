using Tundrelle.Game.Ads.House.OwnBanners;
using Tundrelle.Game.Ads.House.Trailers;

namespace Tundrelle.Game.Ads;

/// <summary>Starts the trailer player and the own banner when their template is shown alone.</summary>
internal static class OwnAdSamples
{
    public static void Fill(SceneObject template)
    {
        if (template.Get<TrailerPlayer>() is { } player && StaticVideoAdsController.instance.lstVideoDetails is [_, ..] videos)
            StaticVideoAdsController.instance.Play(template.World.Looks.Pick(videos), player);
        if (template.Get<StaticBannerAdsController>() is null)
            return;
        Show(Another(), BannerAdType.HorizontalBanner, new(MyVerticalAlignment.TOP, MyHorizontalAlignment.LEFT, new(20, 20)));
        Show(Another(), BannerAdType.VerticalBanner, new(MyVerticalAlignment.CENTER, MyHorizontalAlignment.RIGHT, new(20, 0)));
        Show(template, BannerAdType.SquareBanner, new(MyVerticalAlignment.BOTTOM, MyHorizontalAlignment.CENTER, new(0, 40)));

        SceneObject Another() => template.World.Spawn("Screens/Ads/OwnBanner", template);
    }

    private static void Show(SceneObject banner, BannerAdType shape, BannerPlace place)
    {
        var controller = banner.Get<StaticBannerAdsController>()!;
        controller.DisableBannerAdAspect = 0;
        controller.ShowAds(shape, place, Vector3.One);
    }
}
