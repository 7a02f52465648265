using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Shows the current episode's background, one of a cycle, with the land of the map in front, and the sky of the season.</summary>
public sealed class GamePlayBackgroundUpdator : Component
{
    /// <summary>How much the look of the map shows in the light of the land.</summary>
    private const float DayMood = 0.5f, NightMood = 0.2f;

    /// <summary>How far the view of the backdrop turns to each side during an episode.</summary>
    private const float Passing = 0.75f;

    private Backdrop _backdrop = Backdrop.Snowland;
    private LandLook _look = LandLook.Plain;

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

    /// <summary>The land of the map, in levels that stand on it.</summary>
    public LandAround? Land { get; set; }

    /// <summary>Lays the sky of the map's look over the land.</summary>
    public PictureVisual? Haze { get => field.Live(); set; }

    /// <summary>What drifts over the land in the map's look.</summary>
    public LivingBackground? Drift { get; set; }

    /// <inheritdoc cref="Board.Display.ILevelHud.Topping"/>
    public string Topping => _backdrop.Topping;

    /// <summary>Takes on the look of yeti levels, until the screen opens again.</summary>
    public void SetYetiBase()
    {
        Show(Backdrop.Snowland);
        Wear(_look);
        // Other skies would grey the snowfall.
        Haze?.Alpha = 0;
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
            Show(isValentine ? Backdrop.Harbour : Backdrop.NightMarket);
            Wear(LandLook.Plain);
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
        var look = NowPlaying.IsRegular ? LandLooks.Of(World).ForEpisode(episode) : LandLook.Plain;
        Show(UserProfile.IsIntroLevel ? Backdrop.Snowland : Backdrop.Of(episode, look.IsNight));
        Wear(look);
        if (NowPlaying.IsRegular && !UserProfile.IsIntroLevel && episode > 0)
            Travel(episode, Math.Max(UserProfile.CurrentLevel - 1, 0) % UserProfile.EpisodeTotalLevels);
        ShowSeason(UserProfile.ThemeAvailble ? UserProfile.CurrentTheme : "", NowPlaying.IsThemeEpisode);
    }

    /// <summary>Shows a backdrop alone, as it is drawn.</summary>
    private void Show(Backdrop backdrop)
    {
        _backdrop = backdrop;
        Object.Get<PictureVisual>()?.Picture = World.Content.Pictures.Find(backdrop.Picture);
        Get<UIBackground>()?.Rise = backdrop.Rise;
        Get<UIBackground>()?.Uncut = backdrop.Uncut;
        Life?.HasNearGround = true;
        SignTop?.PictureName = $"ui/sign_{Topping}";
        Land?.Hide();
        Turn(0, isMirrored: false);
    }

    /// <summary>Puts an episode's land in front of the backdrop, which passes by from level to level while days and nights go on.</summary>
    /// <param name="step">The place of the level in its episode, from 0.</param>
    private void Travel(int episode, int step)
    {
        Life?.HasNearGround = false;
        Turn(float.Lerp(-Passing, Passing, step / (UserProfile.EpisodeTotalLevels - 1f)), Backdrop.IsSecondTime(episode));
        var light = SetHour(step + 1);
        var land = LandLooks.Of(World).LandOf(episode, LandAtlas.Of(World));
        if (_look.IsNight && _backdrop.NightPastel.Length > 0)
            land = land with { Pastels = [_backdrop.NightPastel] };
        // Moonlight would grey a warm shore.
        Land?.Show(land, step, _look.IsNight ? _backdrop with { Shore = Tint.White } : _backdrop, light);
    }

    /// <summary>Changes the light, and returns that of the land.</summary>
    private Tint SetHour(int level)
    {
        var hour = _backdrop.HourOf(level, _look.IsNight);
        var backdrop = Object.Get<PictureVisual>();
        backdrop?.Color *= hour.Light;
        if (hour.Backdrop.Length > 0)
        {
            backdrop?.PictureName = hour.Backdrop;
            if (HasParts(hour.Backdrop))
                Life?.Background = hour.Backdrop;
        }
        Life?.Light *= hour.Light;
        if (hour.Sky.Length > 0)
        {
            Haze?.PictureName = hour.Sky;
            Haze?.Alpha = hour.Haze;
        }
        return _look.IsNight ? Tint.Mix(hour.Land, _look.Light, NightMood) : Tint.Mix(Tint.White, _look.Light, DayMood) * hour.Land;
    }

    private bool HasParts(string picture) => World.Content.Templates.Has(LivingBackground.Folder + picture);

    /// <param name="shift">See <see cref="UIBackground.Shift"/>.</param>
    private void Turn(float shift, bool isMirrored)
    {
        Get<UIBackground>()?.Shift = shift;
        Object.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
    }

    /// <summary>Lights the backdrop as the map lights the level. Some have their own picture for the night, and some their own parts too.</summary>
    private void Wear(LandLook look)
    {
        _look = look;
        var light = _backdrop.LightOf(look);
        var night = look.IsNight ? World.Content.Pictures.Find($"{_backdrop.Picture}_night") : null;
        if (Object.Get<PictureVisual>() is { } land)
            (land.Picture, land.Color) = (night ?? land.Picture, night is null ? light : Tint.White);
        bool hasNightParts = look.IsNight && HasParts($"{_backdrop.Picture}_night");
        Life?.Background = hasNightParts ? $"{_backdrop.Picture}_night" : _backdrop.Picture;
        Life?.Light = hasNightParts ? Tint.White : light;
        Haze?.PictureName = look.Sky;
        Haze?.Alpha = _backdrop.HasOwnLight && !look.IsNight ? 0 : look.Haze;
        // By night flakes show without the snowfall's cold haze, which would only grey the moonlight.
        Snowfall?.Get<Image>()?.Enabled = !look.IsNight;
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
