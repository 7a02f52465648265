namespace Tundrelle.Game.Ads.House.OwnBanners;

public enum BannerAdType
{
    SquareBanner,
    VerticalBanner,
    HorizontalBanner,
}

public enum MyVerticalAlignment
{
    TOP,
    CENTER,
    BOTTOM,
}

public enum MyHorizontalAlignment
{
    LEFT,
    CENTER,
    RIGHT,
}

/// <summary>One of nine places in a parent.</summary>
/// <param name="Position">The distance from the aligned edges, or from the centre.</param>
public readonly record struct BannerPlace(MyVerticalAlignment Vertical, MyHorizontalAlignment Horizontal, Vector2 Position = default)
{
    public Vector2 Anchor => new((int)Horizontal / 2f, 1 - (int)Vertical / 2f);

    /// <summary><see cref="Position"/> as an anchored position: inwards from the top and right edges.</summary>
    public Vector2 Offset => Position * new Vector2(Horizontal == MyHorizontalAlignment.RIGHT ? -1 : 1, Vertical == MyVerticalAlignment.TOP ? -1 : 1);
}
