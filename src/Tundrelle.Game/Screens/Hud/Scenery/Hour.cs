namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>
/// One of the five hours at which the levels of a land are played in turn, so that no two neighbours look alike. Each backdrop is lit in
/// colours near its own, because any other light would grey it: a yellow one the blue snow, a rose one the water by night. What else an
/// hour needs comes from the sky that shines over it.
/// </summary>
/// <param name="Light">Falls on the backdrop.</param>
/// <param name="Land">Falls on the land in front of it, which has all pastels. By day it is nearly white, and by night so strong that it covers them.</param>
/// <param name="Sky">The picture that shines over the backdrop; empty for the sky of the map's look.</param>
/// <param name="Haze">How much of that sky shows.</param>
internal sealed record Hour(Tint Light, Tint Land, string Sky, float Haze)
{
    // By day: morning, noon, afternoon, evening and dusk.
    public static readonly Hour[] SnowDays =
    [
        new("#D8ECFF", "#F6F6FF", "looks/sky_snowfall", 0.1f),
        new("#FFFFFF", "#FFFFFF"),
        new("#E8FFFC", "#FFF8F0", "looks/sky_blossom", 0.33f),
        new("#FFD4E4", "#FFF2F4", "looks/sky_frost", 0.45f),
        new("#C0B8F8", "#E8D2FA"),
    ];

    public static readonly Hour[] HarbourDays =
    [
        new("#F4F2FF", "#F6F6FF", "harbour/sky_morning", 1) { Backdrop = "bg-map-2_day" },
        new("#FFFFFF", "#FFFFFF") { Backdrop = "bg-map-2_day" },
        new("#F0FFD0", "#FFF8F0") { Backdrop = "bg-map-2_day" },
        new("#FFF0B8", "#FFF0E4", "harbour/sky_evening", 1),
        new("#A894FF", "#E8D2FA", "looks/sky_lanterns", 0.15f),
    ];

    public static readonly Hour[] CanyonDays =
    [
        new("#FFF0FF", "#F6F6FF", "looks/sky_frost", 0.35f),
        new("#FFFFFF", "#FFFFFF"),
        new("#FFF0D2", "#FFF8F0"),
        new("#FFC8DC", "#FFF2F4"),
        new("#C8A0FF", "#E8D2FA"),
    ];

    public static readonly Hour[] OrchardDays =
    [
        new("#ECFFFA", "#F6F6FF", "orchard/sky_morning", 0.9f),
        new("#FFFFFF", "#FFFFFF"),
        new("#FFF4BE", "#FFF8F0"),
        new("#FFF6E6", "#FFF2F4", "orchard/sky_evening", 0.8f),
        new("#BEE8F6", "#E8D2FA", "orchard/sky_dusk", 0.9f),
    ];

    public static readonly Hour[] CloudSeaDays =
    [
        new("#FFF0F4", "#F6F6FF"),
        new("#FFFFFF", "#FFFFFF"),
        new("#FFF2B0", "#FFF8F0"),
        new("#FFFFFF", "#FFF2F4") { Backdrop = "bg-map-6_evening" },
        new("#E8D6FF", "#E8D2FA") { Backdrop = "bg-map-6_evening" },
    ];

    public static readonly Hour[] RailwayDays =
    [
        new("#FFFFFF", "#F6F6FF") { Backdrop = "bg-map-8_morning" },
        new("#FFFFFF", "#FFFFFF"),
        new("#FFFFFF", "#FFF8F0") { Backdrop = "bg-map-8_afternoon" },
        new("#FFD8DA", "#FFF2F4"),
        new("#F4E8FF", "#E8D2FA") { Backdrop = "bg-map-8_evening" },
    ];

    public static readonly Hour[] JungleDays =
    [
        new("#C4DCFF", "#F6F6FF"),
        new("#FFFFFF", "#FFFFFF"),
        new("#F0FFFF", "#FFF8F0", "jungle/sky_gold", 0.6f),
        new("#B0F0FF", "#FFF2F4"),
        new("#C0B4FF", "#E4D6FF"),
    ];

    // After sunset, starlight, moonlight, the small hours and before sunrise.
    public static readonly Hour[] SnowNights =
    [
        new("#FFB4E0", "#F0C4EC"),
        new("#FFFFFF", "#CCC4FF"),
        new("#98E4FF", "#A8CCFF"),
        new("#C49CFF", "#BCA8F8"),
        new("#CCF0FF", "#F0ECFF"),
    ];

    public static readonly Hour[] CanyonNights =
    [
        new("#FFBCDC", "#F4A8D8"),
        new("#FFFFFF", "#C4A4F8"),
        new("#98C8FF", "#90A0FF"),
        new("#D898FF", "#9A80E4"),
        new("#FFECFF", "#FFDCEC", "looks/sky_festival", 0.22f),
    ];

    public static readonly Hour[] HarbourNights =
    [
        new("#F8B8F4", "#E0A8E4", "looks/sky_lanterns", 0.12f),
        new("#FFFFFF", "#B0BCFC"),
        new("#A8D4FF", "#98ACF8"),
        new("#B8F0FF", "#A8C0F4"),
        new("#F4F8FF", "#D0E0FF", "looks/sky_snowfall", 0.14f),
    ];

    public static readonly Hour[] MarketNights =
    [
        new("#FFD8E4", "#F0A8C4"),
        new("#FFFFFF", "#D4A4DC"),
        new("#C8D0FF", "#A8A0F0"),
        new("#FFD0C8", "#ECB0BC"),
        new("#F4F0FF", "#FFD0C8", "looks/sky_festival", 0.2f),
    ];

    public static readonly Hour[] CloudSeaNights =
    [
        new("#FFD0E8", "#F4B8E0"),
        new("#FFFFFF", "#C8C8FF"),
        new("#A8D4FF", "#A4B8FF"),
        new("#D4B8FF", "#B49CF0"),
        new("#F4F0FF", "#FFDCEC", "looks/sky_snowfall", 0.34f),
    ];

    public static readonly Hour[] RailwayNights =
    [
        new("#E498DC", "#F4A8D8") { Backdrop = "bg-map-8_evening" },
        new("#FFFFFF", "#C4A4F8"),
        new("#7490F0", "#90A0FF") { Backdrop = "bg-map-8_evening" },
        new("#A8B4FF", "#9A80E4"),
        new("#B8B0FF", "#FFDCEC") { Backdrop = "bg-map-8_evening" },
    ];

    public static readonly Hour[] OrchardNights =
    [
        new("#FFE8F4", "#F4A8D8", "looks/sky_festival", 0.2f),
        new("#FFFFFF", "#C4A4F8"),
        new("#A8D0FF", "#90A0FF"),
        new("#C8C0FF", "#9A80E4"),
        new("#F0FFF8", "#FFDCEC", "looks/sky_blossom", 0.25f),
    ];

    public static readonly Hour[] JungleNights =
    [
        new("#D8FFF4", "#F4A8D8", "jungle/sky_moon", 0.06f),
        new("#B8DCFF", "#C4A4F8", "jungle/sky_moon", 0.3f),
        new("#E4FFC8", "#90A0FF", "jungle/sky_moon", 0.16f),
        new("#A8C4FF", "#9A80E4", "jungle/sky_moon", 0.24f),
        new("#FFFFFF", "#FFDCEC", "jungle/sky_moon", 0.46f),
    ];

    /// <summary>The picture of the backdrop at this hour, where light alone would spoil its colours; empty for that of the day or night.</summary>
    public string Backdrop { get; private init; } = "";

    private Hour(string light, string land, string sky = "", float haze = 0) : this(Tint.Parse(light), Tint.Parse(land), sky, haze) { }
}
