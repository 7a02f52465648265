namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>One of the places behind the boards, which take turns from episode to episode.</summary>
/// <param name="Topping">What covers it.</param>
/// <param name="Light">Falls on the land in front of it.</param>
/// <param name="Shore">The colour of the ridge between the two.</param>
internal sealed record Backdrop(string Picture, string Topping, Tint Light, Tint Shore)
{
    public static readonly Backdrop Snowland = new("bg-map-1", "snow", Tint.White, Tint.White);
    public static readonly Backdrop Harbour = new("bg-map-2", "icing", Tint.Parse("#FFDCD4"), Tint.Parse("#FFC4DC"));
    public static readonly Backdrop NightMarket = new("bg-map-3", "snow", Tint.Parse("#BDB4FA"), Tint.Parse("#B8B4FF"));
    public static readonly Backdrop DayMarket = new("bg-map-3_day", "snow", Tint.White, Tint.White);
    public static readonly Backdrop Canyon = new("bg-map-4", "caramel", Tint.Parse("#FFF0E0"), Tint.Parse("#F7DDB8"));

    private static readonly Backdrop[] s_all = [Canyon, Snowland, Harbour, NightMarket];

    /// <summary>It is drawn by night.</summary>
    public bool IsDark => this == NightMarket;

    /// <param name="isNight">It is night on the episode's page of the map.</param>
    public static Backdrop Of(int episode, bool isNight)
    {
        var backdrop = s_all[episode % s_all.Length];
        return backdrop == NightMarket && !isNight ? DayMarket : backdrop;
    }

    /// <summary>Every second time that a backdrop comes round it is mirrored.</summary>
    public static bool IsSecondTime(int episode) => (episode - 1) / s_all.Length % 2 == 1;
}
