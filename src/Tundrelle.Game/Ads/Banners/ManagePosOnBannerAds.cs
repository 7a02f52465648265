namespace Tundrelle.Game.Ads.Banners;

/// <summary>
/// Keeps the lower edge of its box where a banner has lifted it, even after the banner has gone: the board must not move under the
/// player's hand. The lift ends with the screen, or when the view turns wide.
/// </summary>
public sealed class ManagePosOnBannerAds : Component
{
    private float _lift;

    protected override void OnEnable()
    {
        _lift = 0;
        World.View.Changed += Place;
        Place();
    }

    protected override void OnDisable() => World.View.Changed -= Place;

    private void Place()
    {
        float footer = World.View.FooterHeight;
        _lift = World.View.IsLandscape ? 0 : Math.Max(_lift, footer);
        Object.Rect!.OffsetMin = new(0, Math.Max(0, _lift - footer));
    }
}
