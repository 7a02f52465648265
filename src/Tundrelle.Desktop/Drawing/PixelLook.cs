namespace Tundrelle.Desktop.Drawing;

/// <summary>What happens to a picture's colours on their way to the screen.</summary>
internal enum PixelLook : byte
{
    Plain,

    /// <summary>Without colour, as buttons are that cannot be pressed.</summary>
    Grey,

    /// <summary>Only the tint in the picture's shape: laid over a picture it makes it flash.</summary>
    Silhouette,
}
