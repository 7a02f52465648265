using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Map.Lands.Ornaments;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The landmark of a land in a window. It moves like the one on the map, if that can.</summary>
public sealed class LandmarkView : Component
{
    public Image still { get; set; } = null!;

    /// <summary>Null where it only stands.</summary>
    public Skeleton? moving { get; set; }

    /// <param name="light">Falls on it.</param>
    public void Show(Land land, Tint light)
    {
        var clips = moving is null ? null : World.Content.Clips.Find(land.Landmark);
        still.PictureName = land.Landmark;
        still.Color = light.WithAlpha(still.Alpha);
        still.Object.Active = clips is null;
        if (moving is null)
            return;
        moving.Object.Active = clips is not null;
        moving.Color = light;
        if (clips is null || moving.Character == clips)
            return;
        moving.Character = clips;
        moving.Play(MovingProp.Clip, loops: true);
    }
}
