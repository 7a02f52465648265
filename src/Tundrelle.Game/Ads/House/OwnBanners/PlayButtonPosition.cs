using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ads.House.OwnBanners;

/// <summary>Gives the banner's play button the look and the place that come with each game.</summary>
public sealed class PlayButtonPosition : Component
{
    public Label Caption => Object.Find<Label>("Text")!;

    public void OnButtonPositionChange(BannerAdDetails bannerAdDetails, BannerAdType adType)
    {
        var (look, image, rect) = (bannerAdDetails.buttonProperties, Get<Image>()!, Object.Rect!);
        image.Picture = look.spriteImages;
        image.SetNativeSize();
        var (place, centre, size) = (look.PlaceOn(adType), new Vector2(0.5f), rect.Size);
        rect.Place(place.Anchor, place.Anchor, centre, place.Offset + (centre - place.Anchor) * size, size);
        Caption.LetterSize = look.fontSize;
        Caption.Style = new TextStyle
        {
            Top = look.fontColor,
            Bottom = look.fontColor,
            Heavy = look.IsHeavyFont,
            Outline = look.HasStrock ? look.strockColor : Tint.Clear,
            OutlineWidth = look.HasStrock ? look.strockSize / look.fontSize : 0,
            Shadow = look.HasShadow ? look.shadowColor : Tint.Clear,
            ShadowDrop = look.HasShadow ? look.shadowSize / look.fontSize : 0,
        };
    }
}
