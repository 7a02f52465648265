using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Lands.Ornaments;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>A small picture of an episode's land: its landmark on ground of its colour.</summary>
public sealed class LandView : Component
{
    public Image landmark { get; set; } = null!;

    public Image ground { get; set; } = null!;

    /// <summary>The name of the ground's picture without the pastel at its end.</summary>
    public string groundPrefix { get; set; } = "";

    /// <summary>The side of a round cake, if the ground is one.</summary>
    public Image? cake { get; set; }

    /// <summary>If it is set, the landmark moves.</summary>
    public Skeleton? movingLandmark { get; set; }

    public void Show(int episode)
    {
        var land = PageLooks.Of(World).LandOf(episode, LandAtlas.Of(World));
        landmark.PictureName = land.Landmark;
        if (movingLandmark is not null)
        {
            landmark.Enabled = false;
            movingLandmark.Character = World.Content.Clips.Find(land.Landmark);
            movingLandmark.Play(MovingProp.Clip, loops: true);
        }
        ground.PictureName = groundPrefix + land.Pastels[0];
        cake?.PictureName = $"lands/cake_{land.Cliffs[0]}";
    }
}
