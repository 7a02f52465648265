using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Shows the scenery below in the look of the page on which the player stands.</summary>
public sealed class PageLight : Decoration
{
    /// <summary>The snow, hills and sky behind the menu and the loading screens.</summary>
    private const string Landscape = "menu";

    private LitPictures? _pictures;

    /// <summary>Hides the sky of a clear day.</summary>
    public Image sky { get; set; } = null!;

    protected override void OnEnable()
    {
        var look = PageLooks.Of(World).ForEpisode((Math.Max(UserProfile.lastUnlokedLevel, 1) - 1) / UserProfile.EpisodeTotalLevels + 1);
        (_pictures ??= new LitPictures(Object)).Light(picture => picture.Set == Landscape ? look.Light : look.LightOn(picture));
        foreach (var thing in Object.GetAllBelow<Skeleton>(true))
        {
            if (thing.Character?.Name.StartsWith("lands/", StringComparison.Ordinal) == true)
                thing.Color = look.Light;
        }
        (sky.PictureName, sky.Object.Active) = (look.Sky, look.Sky != PageLook.Plain.Sky);
    }
}
