using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Profile;

/// <summary>The look of the seasonal theme. Each look has a picture set of its own, with twins of regular pictures.</summary>
public static class SeasonalTheme
{
    public const string Halloween = nameof(Halloween);
    public const string Christmas = nameof(Christmas);
    public const string Valentine = nameof(Valentine);

    /// <summary>The colour whose candies have the theme's look in its episode.</summary>
    public const int ThemedCandyNo = 2;

    private const int GoodiesCount = 5;

    private sealed class Shared
    {
        public int GoodiesId = 1;
        public bool SpecialModeTesting = KeyManager.Instance.GetFieldValue_bool(nameof(_SpecialModeTesting), false);
    }

    /// <summary>A setting for artists: every level shows the themed candy.</summary>
    public static bool _SpecialModeTesting => State.SpecialModeTesting;

    /// <summary>Which of the theme's goodies the ghosts of this level show, from 1.</summary>
    public static int goodiesId => State.GoodiesId;

    /// <summary>The number of the goodies' picture and trail: Christmas and Valentine begin with the second.</summary>
    public static int GoodiesShown => Is(Christmas) || Is(Valentine) ? goodiesId + 1 : goodiesId;

    /// <summary>A theme whose name says nothing else has the winter look.</summary>
    public static string PictureSet => IsNamed(Halloween) ? "halloween" : IsNamed(Valentine) ? "valentine" : "christmas";

    private static Shared State => World.Current.Shared<Shared>();

    private static bool HasThemedCandy => NowPlaying.IsThemeEpisode || _SpecialModeTesting;

    /// <summary>A theme is on, and its name contains this word.</summary>
    public static bool Is(string season) => UserProfile.ThemeAvailble && IsNamed(season);

    public static bool IsThemedCandy(int color) => color == ThemedCandyNo && HasThemedCandy;

    public static void NextGoodies() => State.GoodiesId = goodiesId % GoodiesCount + 1;

    /// <summary>The picture that the board shows in place of a regular one; for most that is the same.</summary>
    public static string OnBoard(string picture) => picture switch
    {
        "Candy_2" or "Candy_2_Collect" or "Candy_2_Stripe_Up" or "Candy_2_Stripe_Side" or "Candy_2_Wrapper" or "Candy_2_Wrapper_Plus"
            when HasThemedCandy => $"{PictureSet}/{picture}_T",
        "Candy_2_Fish_Wrapper" when HasThemedCandy && IsNamed(Halloween) => $"{PictureSet}/{picture}_T",
        "SingleStoneBlock" or "DoubleStoneBlock" or "Licorice" when UserProfile.IsThemeInSeason => $"{PictureSet}/{picture}_T",
        _ => picture,
    };

    /// <summary>The picture of the same name in the theme's set, or else the given one.</summary>
    public static string TwinOf(string picture)
        => World.Current.Content.Pictures.Find($"{PictureSet}/{picture[(picture.IndexOf('/') + 1)..]}")?.Id ?? picture;

    private static bool IsNamed(string season) => UserProfile.CurrentTheme.Contains(season, StringComparison.Ordinal);
}
