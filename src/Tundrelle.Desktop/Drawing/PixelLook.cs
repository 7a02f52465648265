namespace Tundrelle.Desktop.Drawing;

/// <summary>The colour effect that the pixel shader applies.</summary>
internal enum PixelLook : byte
{
    Plain,

    /// <summary>Greyscale, as for disabled buttons.</summary>
    Grey,

    /// <summary>The tint in the picture's shape; drawn over the picture for a flash.</summary>
    Silhouette,
}
