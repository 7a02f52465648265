using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Ui;

public enum ImageKind
{
    /// <summary>Stretched to the rectangle; nine-sliced if the picture has margins.</summary>
    Plain,

    /// <summary>Only a part shows, as far as <see cref="Image.Fill"/> says.</summary>
    Filled,

    /// <summary>Repeated.</summary>
    Tiled,
}

public enum FillDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// <summary>Around the centre, starting at the top.</summary>
    Clockwise,
}

/// <summary>A picture that fills its rectangle on a canvas; without a picture a plain box of its colour.</summary>
public sealed class Image : PictureVisual
{
    public ImageKind Kind { get; set; }

    /// <summary>How much of a filled image shows, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    public FillDirection FillDirection { get; set; }

    /// <summary>Stops the pointer: what lies behind the image cannot be clicked through it.</summary>
    public bool StopsPointer { get; set; } = true;

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepShape { get; set; }

    /// <summary>Gives the rectangle the picture's own size.</summary>
    public void SetNativeSize()
    {
        if (Picture is { } picture && Object.Rect is { } rectangle)
            rectangle.Size = picture.Size;
    }
}
