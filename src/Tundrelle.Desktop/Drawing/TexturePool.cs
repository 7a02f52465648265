using Microsoft.Xna.Framework.Graphics;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Keeps empty textures for the next pictures. With software graphics a new one costs several milliseconds, so they are also
/// made ahead, while nothing else happens.
/// </summary>
internal sealed class TexturePool(GraphicsDevice device) : IDisposable
{
    /// <summary>Empty pages that are kept in any case: the map needs them when it is scrolled fast.</summary>
    private const int LeastPages = 4;

    private readonly List<TexturePage> _empty = [];

    /// <summary>The sides of a page that many small pictures share.</summary>
    public int PageSide { get; set; } = 1024;

    private int PagePixels => PageSide * PageSide;

    /// <summary>An empty texture of that size.</summary>
    public TexturePage Take(int width, int height)
    {
        int at = _empty.FindIndex(page => page.Width == width && page.Height == height);
        if (at < 0)
            return new TexturePage(device, width, height);
        var page = _empty[at];
        _empty.RemoveAt(at);
        return page;
    }

    public TexturePage TakePage() => Take(PageSide, PageSide);

    /// <summary>Takes a texture back, and frees the oldest ones while those in the pool have more pixels than the limit.</summary>
    public void Return(TexturePage page, long pixelLimit)
    {
        page.Clear();
        _empty.Add(page);
        while (Pixels > Math.Max(pixelLimit, LeastPages * PagePixels))
        {
            _empty[0].Dispose();
            _empty.RemoveAt(0);
        }
    }

    /// <summary>Makes a page for later unless the pool would exceed the limit; false if it would. A few pages fit in any case.</summary>
    public bool MakeAhead(long pixelLimit)
    {
        if (Pixels + PagePixels > Math.Max(pixelLimit, LeastPages * PagePixels))
            return false;
        _empty.Add(new TexturePage(device, PageSide, PageSide));
        return true;
    }

    public void Dispose()
    {
        foreach (var page in _empty)
            page.Dispose();
    }

    private long Pixels => _empty.Sum(static page => (long)page.Width * page.Height);
}
