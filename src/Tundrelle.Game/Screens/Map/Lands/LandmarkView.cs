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

    /// <summary>The light of its lamps and windows.</summary>
    public Image? glow { get; set; }

    /// <param name="light">Falls on it. Its lamps are lit as on the map.</param>
    public void Show(Land land, Tint light)
    {
        ShowLamps(land.Look.LampOf(land.Landmark), land.Look.Lamps);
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

    private void ShowLamps((Vector2 Place, float Size)? lamp, Tint light)
    {
        if (glow is null)
            return;
        glow.Object.Active = lamp is not null;
        if (lamp is not var (place, size))
            return;
        var room = glow.Object.Rect!;
        (room.AnchoredPosition, room.Size, glow.Color) = (place, new(size), light);
    }
}
