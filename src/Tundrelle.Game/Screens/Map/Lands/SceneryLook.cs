using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Gives its scenery the look and the landmark of the land in which the player stands.</summary>
public sealed class SceneryLook : Decoration
{
    /// <summary>The snow, hills and sky behind the menu and the loading screens.</summary>
    private const string Landscape = "menu";

    private LitPictures? _pictures;

    /// <summary>Hides the sky of a clear day.</summary>
    public Image sky { get; set; } = null!;

    /// <summary>Shows by day only.</summary>
    public SceneObject rainbow { get; set; } = null!;

    /// <summary>Shows the land of a regular level, until it is enabled again.</summary>
    public void Show(int level) => ShowEpisode((level - 1) / UserProfile.EpisodeTotalLevels + 1);

    protected override void OnEnable()
    {
        if (NowPlaying.IsRegular)
            ShowEpisode(EpisodeUnlock.LastPresented(World));
        else
            Show(Trail.Of(World, NowPlaying.SetName).Land);
    }

    private void ShowEpisode(int episode) => Show(LandLooks.Of(World).LandOf(episode, LandAtlas.Of(World)));

    private void Show(Land land)
    {
        var look = land.Look;
        (_pictures ??= new LitPictures(Object)).Light(picture => picture.Set == Landscape ? look.Light : look.LightOn(picture), plain: look.Light);
        foreach (var landmark in Object.GetAllBelow<LandmarkView>(true))
            landmark.Show(land, look.LandmarkLight);
        (sky.PictureName, sky.Object.Active) = (look.Sky, look.Sky != LandLook.Plain.Sky);
        rainbow.Active = !look.IsNight;
    }
}
