using SkiaSharp;

namespace Tundrelle.Desktop.Drawing;

internal static class PictureFile
{
    /// <summary>Saves a picture as PNG; folders that are missing are made.</summary>
    public static void Save(this SKImage picture, string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
