using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Shows the scenery below as the map looks where the player stands, with the landmark of that land.</summary>
public sealed class PageLight : Decoration
{
    /// <summary>The snow, hills and sky behind the menu and the loading screens.</summary>
    private const string Landscape = "menu";

    /// <summary>The preference with the player's last known level: the first loading picture shows before the profile is read.</summary>
    private const string LastLevel = "LoadingLevel";

    private LitPictures? _pictures;

    /// <summary>Hides the sky of a clear day.</summary>
    public Image sky { get; set; } = null!;

    /// <summary>Shows the land of a regular level, until it is enabled again.</summary>
    public void Show(int level)
        => Show(PageLooks.Of(World).LandOf((level - 1) / UserProfile.EpisodeTotalLevels + 1, LandAtlas.Of(World)));

    protected override void OnEnable()
    {
        if (!NowPlaying.IsRegular)
            Show(Trail.Of(World, NowPlaying.SetName).Land);
        else if (KnownLevel() is > 0 and var level)
            Show(level);
    }

    /// <summary>Whoever has won the last level of a land stands there until the next one has been presented.</summary>
    private int KnownLevel()
    {
        int level = UserProfile.lastUnlokedLevel;
        if (level > 1 && level % UserProfile.EpisodeTotalLevels == 1 && World.Preferences.GetInt(StoredKeys.UnlockedEpisode, 1) <= level / UserProfile.EpisodeTotalLevels)
            level--;
        if (level > 0)
            World.Preferences.SetInt(LastLevel, level);
        return World.Preferences.GetInt(LastLevel);
    }

    private void Show(Land land)
    {
        var look = land.Look;
        (_pictures ??= new LitPictures(Object)).Light(picture => picture.Set == Landscape ? look.Light : look.LightOn(picture), plain: look.Light);
        foreach (var landmark in Object.GetAllBelow<LandmarkView>(true))
            landmark.Show(land, look.LandmarkLight);
        (sky.PictureName, sky.Object.Active) = (look.Sky, look.Sky != PageLook.Plain.Sky);
    }
}
