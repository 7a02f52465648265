using System.Buffers;
using Microsoft.Xna.Framework.Graphics;
using ScreenRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Tundrelle.Desktop.Drawing;

/// <summary>A small picture on a page: valid until the page is emptied for newer ones.</summary>
internal readonly record struct PagePlace(PicturePages.Page Page, int Filling, Box Part)
{
    public bool IsValid => Page is not null && Page.Filling == Filling;
}

/// <summary>
/// Texture atlases for small pictures made at run time, so that many are drawn with one call. When all are full, the least
/// recently used page is emptied.
/// </summary>
internal sealed class PicturePages(GraphicsDevice device) : IDisposable
{
    private const int PageWidth = 2048;
    private const int PageHeight = 512;
    private const int UsualPages = 3;

    /// <summary>Further pages are freed after this many frames without use.</summary>
    private const int KeepFrames = 120;

    /// <summary>Clear pixels written around each picture: filtering reads them, and a page's free pixels hold old data.</summary>
    private const int Border = 1;

    private readonly List<Page> _pages = [];
    private int _frame;

    internal sealed class Page(Texture2D texture)
    {
        public Texture2D Texture => texture;

        /// <summary>Counts how often the page was emptied.</summary>
        public int Filling { get; set; }

        public int LastUse { get; set; }

        public List<Row> Rows { get; } = [];
    }

    internal record struct Row(int Top, int Height, int Used);

    public void NextFrame()
    {
        _frame++;
        if (_pages.Count > UsualPages && _pages.Find(page => page.LastUse < _frame - KeepFrames) is { } unused)
        {
            unused.Filling++;
            unused.Texture.Dispose();
            _pages.Remove(unused);
        }
    }

    /// <summary>Makes an empty page for later, which takes a few milliseconds; false if there are enough.</summary>
    public bool MakeAhead()
    {
        if (_pages.Count >= UsualPages)
            return false;
        _pages.Add(new Page(new Texture2D(device, PageWidth, PageHeight)));
        return true;
    }

    /// <summary>Marks a picture as used in this frame, so that its page stays.</summary>
    public Texture2D Use(in PagePlace place)
    {
        place.Page.LastUse = _frame;
        return place.Page.Texture;
    }

    /// <summary>Puts a picture on a page, from premultiplied pixels; one larger than a page is cut off.</summary>
    public PagePlace Add(int width, int height, byte[] pixels)
    {
        int stride = width;
        (width, height) = (Math.Min(width, PageWidth - 2 * Border), Math.Min(height, PageHeight - 2 * Border));
        var page = FindRoom(width + 2 * Border, height + 2 * Border, out var at);
        UploadWithBorder(page.Texture, at, pixels, stride);
        at.Inflate(-Border, -Border);
        return new PagePlace(page, page.Filling, new Box(
            (float)at.Left / PageWidth, (float)at.Top / PageHeight, (float)at.Right / PageWidth, (float)at.Bottom / PageHeight));
    }

    public void Dispose()
    {
        foreach (var page in _pages)
            page.Texture.Dispose();
    }

    private Page FindRoom(int width, int height, out ScreenRectangle at)
    {
        foreach (var open in _pages)
        {
            if (TryPlace(open, width, height, out at))
                return open;
        }
        var page = _pages.Count < UsualPages ? null : _pages.MinBy(old => old.LastUse);
        if (page is null || page.LastUse == _frame)
        {
            page = new Page(new Texture2D(device, PageWidth, PageHeight));
            _pages.Add(page);
        }
        page.Filling++;
        page.Rows.Clear();
        TryPlace(page, width, height, out at);
        return page;
    }

    /// <summary>Shelf packing: rows of similar height, filled from the left.</summary>
    private static bool TryPlace(Page page, int width, int height, out ScreenRectangle at)
    {
        int top = 0;
        for (int i = 0; i < page.Rows.Count; i++)
        {
            var row = page.Rows[i];
            if (row.Height >= height && row.Height <= height * 5 / 4 + 4 && row.Used + width <= PageWidth)
            {
                at = new ScreenRectangle(row.Used, row.Top, width, height);
                page.Rows[i] = row with { Used = row.Used + width };
                return true;
            }
            top = row.Top + row.Height;
        }
        at = new ScreenRectangle(0, top, width, height);
        if (top + height > PageHeight)
            return false;
        page.Rows.Add(new Row(top, height, width));
        return true;
    }

    private static void UploadWithBorder(Texture2D texture, ScreenRectangle at, byte[] pixels, int stride)
    {
        int length = at.Width * at.Height * 4;
        byte[] framed = ArrayPool<byte>.Shared.Rent(length);
        Array.Clear(framed, 0, length);
        for (int y = 0; y < at.Height - 2 * Border; y++)
            Array.Copy(pixels, y * stride * 4, framed, ((y + Border) * at.Width + Border) * 4, (at.Width - 2 * Border) * 4);
        texture.SetData(0, at, framed, 0, length);
        ArrayPool<byte>.Shared.Return(framed);
    }
}
