using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// The root of screens. With <see cref="FitsView"/> it fills the view and its direct children are the game's windows, a later
/// one in front. Otherwise it keeps the position and size that it was given.
/// </summary>
public sealed class Canvas : Component
{
    private static readonly Vector2 s_usualSize = new(640, 960);

    /// <summary>In a wide window the scale follows its height more than its width.</summary>
    private const float HeightWeight = 0.7f;

    /// <summary>Wide layouts need this width in canvas units, even in a nearly square window.</summary>
    private const float LeastWideWidth = 1240;

    public bool FitsView { get; set; } = true;

    /// <summary>Fills only the part of the view above its <see cref="View.FooterHeight"/>, as if the window ended there.</summary>
    public bool LeavesFooter { get; set; }

    /// <summary>How many pixels a canvas unit takes in a view of that size.</summary>
    public static float ScaleFor(Vector2 pixels) => ScaleFor(pixels, isWide: pixels.X > pixels.Y);

    private static float ScaleFor(Vector2 pixels, bool isWide)
    {
        var ratio = pixels / s_usualSize;
        return isWide
            ? Math.Min(MathF.Pow(ratio.X, 1 - HeightWeight) * MathF.Pow(ratio.Y, HeightWeight), pixels.X / LeastWideWidth)
            : Math.Min(ratio.X, ratio.Y);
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
        float footer = LeavesFooter && !view.IsLandscape ? view.FooterHeight * ScaleFor(view.Size) : 0;
        var pixels = view.Size - new Vector2(0, footer);
        float scale = ScaleFor(pixels, view.IsLandscape);
        var rectangle = Object.Rect ?? Object.Add<Rectangle>();
        Object.LocalScale = new Vector3(scale / view.PixelsPerUnit);
        if (LeavesFooter)
            rectangle.AnchoredPosition = new Vector2(0, footer / 2 / view.PixelsPerUnit);
        rectangle.Size = pixels / scale;
    }
}
