using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>A small picture of an episode's land: its landmark on ground of its colour, in its look.</summary>
public sealed class LandView : Component
{
    private LitPictures? _pictures;

    public LandmarkView landmark { get; set; } = null!;

    public Image ground { get; set; } = null!;

    /// <summary>The name of the ground's picture without the pastel at its end.</summary>
    public string groundPrefix { get; set; } = "";

    /// <summary>The side of a round cake, if the ground is one.</summary>
    public Image? cake { get; set; }

    /// <summary>Hides the sky of a clear day. Without it the land stands in the light of its window, like all that is around it there.</summary>
    public Image? sky { get; set; }

    public void Show(int episode)
    {
        var land = LandLooks.Of(World).LandOf(episode, LandAtlas.Of(World));
        var look = sky is null ? LandLook.Plain : land.Look;
        ground.PictureName = groundPrefix + land.Pastels[0];
        cake?.PictureName = $"lands/cake_{land.Cliffs[0]}";
        (_pictures ??= new LitPictures(Object)).Light(look.LightOn);
        ground.Color = look.Light;
        landmark.Show(land, look.LandmarkLight);
        if (sky is null)
            return;
        (sky.PictureName, sky.Object.Active) = (look.Sky, look.Sky != LandLook.Plain.Sky);
    }
}
