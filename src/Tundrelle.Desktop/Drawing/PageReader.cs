using System.Collections.Concurrent;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Reads and unpacks pages in the background ahead of their use, and holds the pixels until they are taken.</summary>
internal sealed class PageReader
{
    private readonly ConcurrentDictionary<PicturePage, Lazy<PagePixels>> _pages = [];

    /// <summary>Reads pages on the calling thread, the largest first.</summary>
    public void ReadAll(IEnumerable<PicturePage> pages)
    {
        foreach (var page in pages.OrderByDescending(static page => page.Width * page.Height))
            _ = _pages.GetOrAdd(page, Reading).Value;
    }

    /// <summary>Starts to read a page in the background, unless that has begun already.</summary>
    public void Request(PicturePage page)
    {
        if (!_pages.ContainsKey(page))
            Start(_pages.GetOrAdd(page, Reading));

        static void Start(Lazy<PagePixels> reading) => Task.Run(() => reading.Value);
    }

    /// <summary>Hands over a page's pixels and forgets them. Blocks until they are read.</summary>
    public PagePixels Take(PicturePage page) => _pages.TryRemove(page, out var reading) ? reading.Value : PagePixels.Read(page);

    /// <summary>A page that <see cref="Take"/> would not block for, or null.</summary>
    public PicturePage? NextReady() => _pages.IsEmpty ? null : _pages.FirstOrDefault(static entry => entry.Value.IsValueCreated).Key;

    private static Lazy<PagePixels> Reading(PicturePage page) => new(() => PagePixels.Read(page));
}
