using System.IO.Compression;
using Tundrelle.Engine.Videos;

namespace Tundrelle.Engine.Pictures;

/// <summary>The pixels of a picture, which all its names share.</summary>
/// <param name="File">The sheet's pixel file in the built content; null for the placeholder, downloaded pictures and videos.</param>
/// <param name="Start">Where the compressed pixels begin in that file.</param>
public sealed record PicturePixels(int Width, int Height, string? File = null, long Start = 0)
{
    public const int BytesPerPixel = 4;

    /// <summary>The PNG or JPEG file of a downloaded picture, which the renderer decodes; null for shipped pictures.</summary>
    public byte[]? Encoded { get; init; }

    /// <summary>The video whose current frame is shown; null for a still picture.</summary>
    public WebpVideo? Video { get; init; }

    /// <summary>The pixels of a shipped picture: premultiplied RGBA, row by row.</summary>
    public Stream Open()
    {
        if (File is null)
            return new MemoryStream(MissingPicture.Pixels());
        var file = System.IO.File.OpenRead(File);
        file.Position = Start;
        return new DeflateStream(file, CompressionMode.Decompress);
    }
}
