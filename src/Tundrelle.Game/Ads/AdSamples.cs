using Tundrelle.Game.Ads.House;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.OwnBanners;
using Tundrelle.Game.Ads.House.Trailers;
using Tundrelle.Game.Ads.House.Windows;

namespace Tundrelle.Game.Ads;

/// <summary>What the house ads need when their template is shown alone.</summary>
internal static class AdSamples
{
    /// <summary>Lets the shipped sample titles stand in for the operator's.</summary>
    public static void Prepare() => HouseAdSettings.IsPreview = true;

    public static void Fill(SceneObject template)
    {
        FillStoreQuestion(template);
        if (template.Get<TrailerPlayer>() is { } player && StaticVideoAdsController.instance.lstVideoDetails is [_, ..] videos)
            StaticVideoAdsController.instance.Play(template.World.Looks.Pick(videos), player);
        if (template.Get<StaticBannerAdsController>() is null)
            return;
        Show(Another(), BannerAdType.HorizontalBanner, new(MyVerticalAlignment.TOP, MyHorizontalAlignment.LEFT, new(20, 20)));
        Show(Another(), BannerAdType.VerticalBanner, new(MyVerticalAlignment.CENTER, MyHorizontalAlignment.RIGHT, new(20, 0)));
        Show(template, BannerAdType.SquareBanner, new(MyVerticalAlignment.BOTTOM, MyHorizontalAlignment.CENTER, new(0, 40)));

        SceneObject Another() => template.World.Spawn("Screens/Ads/OwnBanner", template);
    }

    private static void FillStoreQuestion(SceneObject template)
    {
        if (template.Get<StoreQuestion>() is not { } question || SpotAdController.instance.ParentGameList is not [var game, ..])
            return;
        (question as RedirectToStorePopup)?.GameId = game.GameId;
        if (question is RedirectionWarningScreen warning)
            (warning.ImgToSet, warning.URLToRedirect) = (SpotAdController.instance.LoadSpotAdBanner(game.BannerName), game.PackageName);
    }

    private static void Show(SceneObject banner, BannerAdType shape, BannerPlace place)
    {
        var controller = banner.Get<StaticBannerAdsController>()!;
        controller.DisableBannerAdAspect = 0;
        controller.ShowAds(shape, place, Vector3.One);
    }
}
