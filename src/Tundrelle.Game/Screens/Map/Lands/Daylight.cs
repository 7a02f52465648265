using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>
/// The light over a land. From its middle on it passes into that of the neighbour, so that on the border of two looks both
/// have the same share.
/// </summary>
/// <param name="below">The look of the land below; null for none.</param>
/// <param name="above">The look of the land above; null for none.</param>
public sealed class Daylight(LandLook look, LandLook? below = null, LandLook? above = null)
{
    /// <summary>Lamps that are not lit.</summary>
    private static readonly Tint s_dark = Tint.Parse("#FF8A3000");

    public LandLook Look => look;

    /// <summary>What falls on a picture at a height of the land.</summary>
    public Tint On(Picture picture, float height)
    {
        var (other, share) = At(height);
        return Tint.Mix(look.LightOn(picture), other.LightOn(picture), share);
    }

    /// <summary>What falls on the ground.</summary>
    public Tint OnGround(float height)
    {
        var (other, share) = At(height);
        return Tint.Mix(look.Light, other.Light, share);
    }

    /// <summary>The light of lamps and windows.</summary>
    public Tint LampsAt(float height)
    {
        var (other, share) = At(height);
        return Tint.Mix(Lit(look), Lit(other), share);

        static Tint Lit(LandLook look) => look.Lamps.A > 0 ? look.Lamps : s_dark;
    }

    /// <summary>How much of a look there is at a height.</summary>
    public float ShareOf(LandLook wanted, float height)
    {
        var (other, share) = At(height);
        return (look == wanted ? 1 - share : 0) + (other == wanted ? share : 0);
    }

    /// <summary>The look into which this one passes there, and its share, up to half; none if the neighbour has the same.</summary>
    public (LandLook Other, float Share) At(float height)
    {
        float way = Math.Clamp(height / Land.Height - 0.5f, -0.5f, 0.5f);
        var other = (way > 0 ? above : below) ?? look;
        return (other, other == look ? 0 : 2 * way * way);
    }
}
