using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>One of the places behind the boards, which take turns from episode to episode.</summary>
/// <param name="Topping">What covers it.</param>
/// <param name="Light">Falls on the land in front of it.</param>
/// <param name="Shore">The colour of the ridge between the two.</param>
internal sealed record Backdrop(string Picture, string Topping, Tint Light, Tint Shore)
{
    /// <summary>The stalls on the market's far shore.</summary>
    private static readonly Vector2 s_stalls = new(0.777f, 0.84f);

    public static readonly Backdrop Snowland = new("bg-map-1", "snow", Tint.White, Tint.White) { NightPastel = "snow" };
    public static readonly Backdrop Harbour = new("bg-map-2", "icing", Tint.Parse("#FFF6FA"), Tint.Parse("#FFC4DC")) { HasOwnLight = true, Days = Hour.HarbourDays, Nights = Hour.HarbourNights };
    public static readonly Backdrop NightMarket = new("bg-map-3", "snow", Tint.Parse("#FFF0F4"), Tint.White) { Uncut = s_stalls, Nights = Hour.MarketNights };
    public static readonly Backdrop DayMarket = new("bg-map-3_day", "snow", Tint.White, Tint.White) { Uncut = s_stalls };
    public static readonly Backdrop Canyon = new("bg-map-4", "caramel", Tint.Parse("#FFFAF6"), Tint.Parse("#FFD8C6")) { IsWarm = true, Days = Hour.CanyonDays, Nights = Hour.CanyonNights };
    public static readonly Backdrop Orchard = new("bg-map-5", "pistachio", Tint.Parse("#FCFFF4"), Tint.Parse("#C8F2BC")) { Days = Hour.OrchardDays, Nights = Hour.OrchardNights };
    public static readonly Backdrop CloudSea = new("bg-map-6", "meringue", Tint.Parse("#FFFBF4"), Tint.Parse("#FFF0DC")) { HasOwnLight = true, Days = Hour.CloudSeaDays, Nights = Hour.CloudSeaNights };
    public static readonly Backdrop Railway = new("bg-map-8", "chocolate", Tint.Parse("#FFF8F4"), Tint.Parse("#FFE2CE")) { HasOwnLight = true, Rise = 0.055f, Days = Hour.RailwayDays, Nights = Hour.RailwayNights };
    public static readonly Backdrop Jungle = new("bg-map-7", "jelly", Tint.Parse("#FAFFFC"), Tint.Parse("#B4F0CC")) { Days = Hour.JungleDays, Nights = Hour.JungleNights };

    /// <summary>How much the look of the map shows in its light by day.</summary>
    private const float DayMood = 0.6f;

    private static readonly Backdrop[] s_all = [Snowland, Harbour, NightMarket, Canyon, Orchard, CloudSea, Jungle, Railway];

    /// <summary>Only warm light suits its colours.</summary>
    public bool IsWarm { get; private init; }

    /// <summary>By day it ignores the look of the map, which would grey its colours.</summary>
    public bool HasOwnLight { get; private init; }

    /// <summary>By night the land in front of it has this colour only; empty for its own.</summary>
    public string NightPastel { get; private init; } = "";

    /// <inheritdoc cref="Ui.Layout.UIBackground.Rise"/>
    public float Rise { get; private init; }

    /// <inheritdoc cref="Ui.Layout.UIBackground.Uncut"/>
    public Vector2 Uncut { get; private init; }

    /// <summary>The hours at which levels are played where it is day on the map.</summary>
    private Hour[] Days { get; init; } = Hour.SnowDays;

    private Hour[] Nights { get; init; } = Hour.SnowNights;

    /// <summary>How the map's look lights it: by day only as suits its colours. Yellow light would grey the snow, and blue the sand.</summary>
    public Tint LightOf(LandLook look)
    {
        if (look.IsNight)
            return look.Light;
        if (HasOwnLight)
            return Tint.White;
        bool isWarm = look.Light.R > look.Light.B;
        return isWarm == IsWarm ? Tint.Mix(Tint.White, look.Light, DayMood) : Tint.White;
    }

    /// <summary>Each level brings the next hour.</summary>
    public Hour HourOf(int level, bool isNight)
    {
        var hours = isNight ? Nights : Days;
        return hours[level % hours.Length];
    }

    /// <param name="isNight">It is night in the episode's land on the map.</param>
    public static Backdrop Of(int episode, bool isNight)
    {
        var backdrop = s_all[Math.Max(episode - 1, 0) % s_all.Length];
        return backdrop == NightMarket && !isNight ? DayMarket : backdrop;
    }

    /// <summary>Every second time that a backdrop comes round it is mirrored.</summary>
    public static bool IsSecondTime(int episode) => (episode - 1) / s_all.Length % 2 == 1;
}
