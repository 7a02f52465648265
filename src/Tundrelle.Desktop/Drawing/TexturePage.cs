using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>A texture that holds many small pictures or one large one.</summary>
internal sealed class TexturePage(GraphicsDevice device, int width, int height) : IDisposable
{
    private readonly Texture2D _texture = new(device, width, height, mipmap: true, SurfaceFormat.Color);
    private Skyline _room = new(width, height);
    private readonly List<LoadedPicture> _pictures = [];

    public int Width => width;

    public int Height => height;

    public IReadOnlyList<LoadedPicture> Pictures => _pictures;

    /// <summary>The page is to be freed: what is still used of it moves to other pages, and it takes no more.</summary>
    public bool IsLeaving { get; set; }

    /// <summary>The share of the page that nothing has been placed on.</summary>
    public float Room => 1 - (float)_room.Height / height;

    /// <summary>Puts a picture on the page; null if there is no room.</summary>
    public LoadedPicture? Add(PicturePixels source, TexturePixels pixels)
    {
        if (IsLeaving || _room.Place(pixels.Width, pixels.Height) is not { } corner)
            return null;
        pixels.CopyTo(_texture, corner.X, corner.Y);
        var (left, top) = (corner.X + TexturePixels.Border, corner.Y + TexturePixels.Border);
        float unit = pixels.IsHalved ? .5f : 1;
        var part = new Box((float)left / width, (float)top / height, (left + source.Width * unit) / width, (top + source.Height * unit) / height);
        var picture = new LoadedPicture(source, this, new TexturePart(_texture, part));
        _pictures.Add(picture);
        return picture;
    }

    public void Remove(LoadedPicture picture) => _pictures.Remove(picture);

    /// <summary>The share of its pictures used since a given time.</summary>
    public float UsedSince(double since)
    {
        int used = 0, all = 1;
        foreach (var picture in _pictures)
        {
            int size = picture.Source.Width * picture.Source.Height;
            all += size;
            if (picture.LastUse >= since)
                used += size;
        }
        return (float)used / all;
    }

    public void Clear()
    {
        _room = new Skyline(width, height);
        _pictures.Clear();
        IsLeaving = false;
    }

    public void Dispose() => _texture.Dispose();
}
