using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Snow;

/// <summary>Draws the snow of one cell: its piece of the sheet, and the cracks.</summary>
public sealed class SnowView : Component
{
    private const float GrowSeconds = 0.22f;

    /// <summary>By the sides that have a border: top 1, right 2, bottom 4, left 8.</summary>
    private static readonly string[] s_sheets =
    [
        "snow0Layer", "snow1LayerT", "snow1LayerR", "snow2LayerTR", "snow1LayerB", "snow2LayerH", "snow2LayerBR", "snow3LayerR",
        "snow1LayerL", "snow2LayerTL", "snow2LayerV", "snow3LayerT", "snow2LayerBL", "snow3LayerL", "snow3LayerB", "snow",
    ];

    /// <summary>By the layers left, from one up.</summary>
    private static readonly (string Crack, float Alpha)[] s_wear = [("crack-3", 0.7f), ("crack-2", 0.8f), ("crack", 0.9f)];

    public Sprite? Sheet { get => field.Live(); set; }

    public Sprite? Cracks { get => field.Live(); set; }

    public void Appear(float delay)
    {
        Object.LocalScale = new Vector3(0, 0, 1);
        Object.ScaleTo(Vector3.One, GrowSeconds).Ease(Ease.OutBack).After(delay);
    }

    public void ShowBorders(bool top, bool right, bool bottom, bool left)
        => Sheet!.PictureName = s_sheets[(top ? 1 : 0) | (right ? 2 : 0) | (bottom ? 4 : 0) | (left ? 8 : 0)];

    public void Crack(int layersLeft)
    {
        var (crack, alpha) = s_wear[layersLeft - 1];
        Sheet!.Color = Tint.White.WithAlpha(alpha);
        Cracks!.PictureName = crack;
        Cracks.Object.Active = true;
        Cracks.Object.RestartTween("crack");
    }
}
