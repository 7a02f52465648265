using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Downloads;

namespace Tundrelle.Game.Ads.House.OwnBanners;

/// <summary>One game of the maker's own banners, on a node of their template. Its pictures are paths of shipped files; any may be missing.</summary>
public sealed class BannerAdDetails : Component
{
    public string gameName { get; set; } = "";

    /// <summary>A higher one shows earlier.</summary>
    public int setPriority { get; set; } = 1;

    public bool IsEnableForAd { get; set; } = true;

    public string squareBannerImages { get; set; } = "";

    public string verticalBannerImages { get; set; } = "";

    public string horizontalBannerImages { get; set; } = "";

    /// <summary>The product id in the Windows store.</summary>
    public string windowsUrl { get; set; } = "";

    /// <summary>The package id.</summary>
    public string AndroidUrl { get; set; } = "";

    public BannerAdButtonDetails buttonProperties => Get<BannerAdButtonDetails>()!;

    public Picture? PictureFor(BannerAdType shape) => ShippedPictures.Load(shape switch
    {
        BannerAdType.SquareBanner => squareBannerImages,
        BannerAdType.VerticalBanner => verticalBannerImages,
        _ => horizontalBannerImages,
    });
}

/// <summary>The look of a game's play button. The sizes of outline and shadow are in canvas units.</summary>
public sealed class BannerAdButtonDetails : Component
{
    public Picture? spriteImages { get; set; }

    public bool IsHeavyFont { get; set; } = true;

    public int fontSize { get; set; } = 20;

    public Tint fontColor { get; set; } = Tint.White;

    public bool HasStrock { get; set; }

    public Tint strockColor { get; set; }

    public float strockSize { get; set; }

    public bool HasShadow { get; set; }

    public Tint shadowColor { get; set; }

    public float shadowSize { get; set; }

    public BannerPlace PlaceOn(BannerAdType shape)
        => Object.GetAllBelow<BannerButtonAlignment>(alsoInactive: true).FirstOrDefault(alignment => alignment.Shape == shape) is { } found
            ? new(found.verticalAlignment, found.horizontalAlignment, found.position)
            : new(MyVerticalAlignment.BOTTOM, MyHorizontalAlignment.CENTER);
}

/// <summary>Where a game's play button sits on one shape of banner.</summary>
public sealed class BannerButtonAlignment : Component
{
    public BannerAdType Shape { get; set; }

    public MyVerticalAlignment verticalAlignment { get; set; }

    public MyHorizontalAlignment horizontalAlignment { get; set; }

    public Vector2 position { get; set; }
}
