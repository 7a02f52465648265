using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Shows the background of the current episode, which repeat in a cycle, and the sky of the season.</summary>
public sealed class GamePlayBackgroundUpdator : Component
{
    private const int Lands = 4;
    private const int Harbour = 2;
    private const int NightMarket = 3;
    private const int Canyon = 4;
    private const float NightHaze = 0.35f;

    private int _land = 1;
    private PageLook _look = PageLook.Plain;

    /// <summary>Shows in yeti levels and at Christmas.</summary>
    public SceneObject? Snowfall { get => field.Live(); set; }

    /// <summary>The snow on the girl's parasol.</summary>
    public SceneObject? UmbrellaSnow { get => field.Live(); set; }

    /// <summary>What lies on the stand's sign.</summary>
    public PictureVisual? SignTop { get => field.Live(); set; }

    /// <summary>Holds the decorations of the seasons.</summary>
    public SceneObject? Sky { get => field.Live(); set; }

    /// <summary>What moves in the land.</summary>
    public LivingBackground? Life { get => field.Live(); set; }

    /// <summary>What the season puts into the land.</summary>
    public LivingBackground? Props { get; set; }

    /// <summary>Lays the sky of the page's look over the land.</summary>
    public PictureVisual? Haze { get => field.Live(); set; }

    /// <summary>What drifts over the land in the page's look.</summary>
    public LivingBackground? Drift { get; set; }

    /// <inheritdoc cref="Board.Display.ILevelHud.Topping"/>
    public string Topping { get; private set; } = "snow";

    /// <summary>Takes on the look of yeti levels, until the screen opens again.</summary>
    public void SetYetiBase()
    {
        ShowLand(1);
        Wear(_look);
        Dress("");
        Show("dusk", false);
        Show("atmosphere-1", false);
        Snowfall?.Active = true;
        SetSnowedUmbrella();
    }

    public void SetSnowedUmbrella() => UmbrellaSnow?.Active = true;

    /// <param name="theme">The name of the theme that is available; empty for none.</param>
    /// <param name="isSpecialEpisode">The level belongs to the theme's own episode.</param>
    public void ShowSeason(string theme, bool isSpecialEpisode)
    {
        bool isChristmas = Is("Christmas");
        bool isValentine = Is("Valentine");
        bool isSpecialLook = isSpecialEpisode || theme.Length > 0 && !Is("Easter");
        if (isSpecialLook)
        {
            ShowLand(isValentine ? Harbour : NightMarket);
            Wear(PageLook.Plain);
        }
        if (isSpecialLook && !isValentine)
            Life?.Background = $"market-{SeasonalTheme.PictureSet}";
        Dress(isSpecialLook ? SeasonalTheme.PictureSet : "");
        Show("dusk", isSpecialLook);
        // The harbour has its own sunset, which a night sky would only grey.
        Sky?.Find<PictureVisual>("dusk")?.Enabled = !isValentine;
        Show("atmosphere-1", !isSpecialEpisode && !isValentine && !isChristmas);
        Show("atmosphere-3", isValentine);
        Show("batanim", isSpecialEpisode && Is("Halloween"));
        Snowfall?.Active = isChristmas;
        UmbrellaSnow?.Active = isChristmas;

        bool Is(string season) => theme.Contains(season, StringComparison.Ordinal);
    }

    protected override void OnEnable()
    {
        int episode = NowPlaying.IsRegular
            ? UserProfile.instance?.GetEpisodeNumberFromLevelNumber(UserProfile.CurrentLevel, "") ?? 1
            : UserProfile.CurrentLevel > NowPlaying.Levels ? 2 : 1;
        int land = UserProfile.IsIntroLevel ? 1 : episode % Lands == 0 ? Lands : episode % Lands;
        ShowLand(land);
        Wear(NowPlaying.IsRegular ? PageLooks.Of(World).ForEpisode(episode) : PageLook.Plain);
        ShowSeason(UserProfile.ThemeAvailble ? UserProfile.CurrentTheme : "", NowPlaying.IsThemeEpisode);
    }

    private void ShowLand(int number)
    {
        _land = number;
        string name = $"bg-map-{number}";
        Object.Get<PictureVisual>()?.Picture = World.Content.Pictures.Find(name);
        Life?.Background = name;
        Topping = number switch { Harbour => "icing", Canyon => "caramel", _ => "snow" };
        SignTop?.PictureName = $"ui/sign_{Topping}";
    }

    /// <summary>Puts the land into the light of the page on which the level stands. Some have a picture of their own for the night.</summary>
    private void Wear(PageLook look)
    {
        _look = look;
        var night = look.IsNight ? World.Content.Pictures.Find($"bg-map-{_land}_night") : null;
        if (Object.Get<PictureVisual>() is { } land)
            (land.Picture, land.Color) = (night ?? land.Picture, night is null ? look.Light : Tint.White);
        Life?.Light = look.Light;
        Haze?.PictureName = look.Sky;
        // Much haze would only grey a dark sky.
        Haze?.Alpha = night is not null || _land == NightMarket ? look.Haze * NightHaze : look.Haze;
        if (look.Drift.Length > 0)
            Drift?.Background = look.Drift;
        Drift?.Object.Active = look.Drift.Length > 0;
    }

    /// <param name="season">The season's picture set; empty for none.</param>
    private void Dress(string season)
    {
        if (season.Length > 0)
            Props?.Background = $"season-{season}";
        Props?.Object.Active = season.Length > 0;
    }

    private void Show(string decoration, bool isShown) => Sky?.Find(decoration)?.Active = isShown;
}
