using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>A picture's texture, and its pixels there as parts from 0 to 1.</summary>
internal sealed record SheetPicture(Texture2D Texture, Box Part)
{
    /// <summary>The texture's part for a piece of the picture, given in its own units.</summary>
    public Box PartOf(Picture picture, float left, float top, float right, float bottom)
    {
        float across = Part.Width / picture.DrawnSize.X, down = Part.Height / picture.DrawnSize.Y;
        return new Box(
            Part.Left + (left - picture.Offset.X) * across, Part.Top + (top - picture.Offset.Y) * down,
            Part.Left + (right - picture.Offset.X) * across, Part.Top + (bottom - picture.Offset.Y) * down);
    }
}

/// <summary>The pages of the built sheets as textures: loaded when they are needed, or one by one before that.</summary>
internal sealed class SheetTextures(GraphicsDevice device, PageReader reader) : IDisposable
{
    private readonly Dictionary<Picture, SheetPicture> _pictures = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<PicturePage, Texture2D> _pages = [];

    public SheetPicture Get(Picture picture)
    {
        if (_pictures.TryGetValue(picture, out var known))
            return known;
        var page = picture.Page;
        var source = picture.Source;
        var part = new Box(
            (float)source.X / page.Width, (float)source.Y / page.Height,
            (float)(source.X + source.Width) / page.Width, (float)(source.Y + source.Height) / page.Height);
        return _pictures[picture] = new SheetPicture(Load(page), part);
    }

    /// <summary>Loads one page that nothing has needed yet; false when the pixels of none are there.</summary>
    public bool LoadAhead()
    {
        if (reader.NextReady() is not { } page)
            return false;
        Load(page);
        return true;
    }

    public void Dispose()
    {
        foreach (var texture in _pages.Values)
            texture.Dispose();
    }

    private Texture2D Load(PicturePage page)
    {
        if (_pages.TryGetValue(page, out var texture))
            return texture;
        _pages[page] = texture = new Texture2D(device, page.Width, page.Height, mipmap: true, SurfaceFormat.Color);
        foreach (var (level, pixels) in reader.Read(page)!.Levels.Index())
            texture.SetData(level, null, pixels, 0, pixels.Length);
        reader.Release(page);
        return texture;
    }
}
