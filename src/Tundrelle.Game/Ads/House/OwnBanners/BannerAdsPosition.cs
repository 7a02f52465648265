namespace Tundrelle.Game.Ads.House.OwnBanners;

/// <summary>Anchors the banner's frame to its place. A square banner slides in vertically, a vertical one from the side.</summary>
public sealed class BannerAdsPosition : Component
{
    private const float SlideSeconds = 0.6f;

    /// <summary>Where a slide begins, by the alignment on its axis.</summary>
    private static readonly float[] s_startY = [270, 525, -270], s_startX = [-180, -785, 180];

    public void OnBannerPositionChange(BannerPlace place, BannerAdType shape, Vector3 scale)
    {
        var frame = Object.Rect!;
        Object.StopTweens();
        frame.AnchorMin = frame.AnchorMax = frame.Pivot = place.Anchor;
        Object.LocalScale = scale;
        if (shape == BannerAdType.HorizontalBanner && place is not { Vertical: MyVerticalAlignment.TOP, Horizontal: MyHorizontalAlignment.LEFT })
            return;
        var end = place.Offset;
        if (shape == BannerAdType.VerticalBanner && place.Vertical == MyVerticalAlignment.CENTER)
            end.Y = -end.Y;
        frame.AnchoredPosition = shape == BannerAdType.SquareBanner ? end with { Y = s_startY[(int)place.Vertical] } : end with { X = s_startX[(int)place.Horizontal] };
        Object.MoveAnchoredTo(new Vector3(end, 0), SlideSeconds).Ease(Ease.OutBack);
    }
}
