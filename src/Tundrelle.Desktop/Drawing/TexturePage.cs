using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>A texture that holds many small pictures or one large one.</summary>
internal sealed class TexturePage(GraphicsDevice device, int width, int height) : IDisposable
{
    private readonly Texture2D _texture = new(device, width, height, mipmap: true, SurfaceFormat.Color);
    private Skyline _room = new(width, height);
    private readonly List<LoadedPicture> _pictures = [];

    public int Pixels => width * height;

    public IReadOnlyList<LoadedPicture> Pictures => _pictures;

    /// <summary>Puts a picture on the page; null if there is no room.</summary>
    public LoadedPicture? Add(PicturePixels source, TexturePixels pixels)
    {
        if (_room.Place(pixels.Width, pixels.Height) is not { } corner)
            return null;
        pixels.CopyTo(_texture, corner.X, corner.Y);
        var (left, top) = (corner.X + TexturePixels.Border, corner.Y + TexturePixels.Border);
        var part = new Box((float)left / width, (float)top / height, (float)(left + source.Width) / width, (float)(top + source.Height) / height);
        var picture = new LoadedPicture(source, new TexturePart(_texture, part));
        _pictures.Add(picture);
        return picture;
    }

    /// <summary>Most of what it holds has not been used since that time.</summary>
    public bool IsStale(double since)
    {
        int used = 0, all = 0;
        foreach (var picture in _pictures)
        {
            int size = picture.Source.Width * picture.Source.Height;
            all += size;
            if (picture.LastUse >= since)
                used += size;
        }
        return used <= all / 2;
    }

    public void Clear()
    {
        _room = new Skyline(width, height);
        _pictures.Clear();
    }

    public void Dispose() => _texture.Dispose();
}
