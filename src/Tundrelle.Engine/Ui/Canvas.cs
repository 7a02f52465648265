using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// The root of screens. With <see cref="FitsView"/> it fills the view and its direct children are the game's windows, a later
/// one in front. Otherwise it keeps the position and size that it was given.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>In a wide window the scale follows its height more than its width.</summary>
    private const float HeightWeight = 0.7f;

    /// <summary>Wide layouts need this width in canvas units, even in a nearly square window.</summary>
    private const float LeastWideWidth = 1240;

    private static readonly Vector2 s_wideSize = new(640, 960);

    /// <summary>Upright layouts need this room in canvas units. A nearly square window gives them more width, not less height.</summary>
    private static readonly Vector2 s_leastUprightSize = new(640, 1136);

    public bool FitsView { get; set; } = true;

    /// <summary>Fills only the part of the view above its <see cref="View.FooterHeight"/>, as if the window ended there.</summary>
    public bool LeavesFooter { get; set; }

    /// <summary>How many pixels a canvas unit takes in a view of that size.</summary>
    public static float ScaleFor(Vector2 pixels)
    {
        if (pixels.X <= pixels.Y)
        {
            var room = pixels / s_leastUprightSize;
            return Math.Min(room.X, room.Y);
        }
        var ratio = pixels / s_wideSize;
        return Math.Min(MathF.Pow(ratio.X, 1 - HeightWeight) * MathF.Pow(ratio.Y, HeightWeight), pixels.X / LeastWideWidth);
    }

    protected override void OnEnable()
    {
        World.View.Changed += Fit;
        Fit();
    }

    protected override void OnDisable() => World.View.Changed -= Fit;

    private void Fit()
    {
        if (!FitsView)
            return;
        var view = World.View;
        float scale = ScaleFor(view.Size);
        float footer = LeavesFooter && !view.IsLandscape ? view.FooterHeight * scale : 0;
        var rectangle = Object.Rect ?? Object.Add<Rectangle>();
        Object.LocalScale = new Vector3(scale / view.PixelsPerUnit);
        if (LeavesFooter)
            rectangle.AnchoredPosition = new Vector2(0, footer / 2 / view.PixelsPerUnit);
        rectangle.Size = (view.Size - new Vector2(0, footer)) / scale;
    }
}
