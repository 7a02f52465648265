using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>A picture that lies on a texture page.</summary>
internal sealed class LoadedPicture(PicturePixels source, TexturePage page, TexturePart part)
{
    public PicturePixels Source => source;

    public TexturePage Page => page;

    public TexturePart Part => part;

    /// <summary>When it was last drawn or expected.</summary>
    public double LastUse { get; set; }
}
