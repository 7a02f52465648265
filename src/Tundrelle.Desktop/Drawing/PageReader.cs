using System.Collections.Concurrent;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Reads the pixels of all sheets ahead of their use, beginning while the window still opens, so that no frame waits for
/// the disk. Only a few pages wait in memory for the graphics card at a time.
/// </summary>
internal sealed class PageReader
{
    private const int MostWaiting = 4;
    private readonly ConcurrentDictionary<PicturePage, Lazy<PagePixels?>> _pages = [];
    private readonly ConcurrentQueue<PicturePage> _ready = [];
    private readonly SemaphoreSlim _room = new(MostWaiting);

    /// <summary>
    /// Reads pages, the largest first: they take longest and hold what every screen shows. Runs on a thread of its own,
    /// because it waits for the graphics card.
    /// </summary>
    public void ReadAll(IEnumerable<PicturePage> pages)
    {
        foreach (var page in pages.OrderByDescending(static page => page.Width * page.Height))
        {
            _room.Wait();
            Read(page);
            _ready.Enqueue(page);
        }
    }

    /// <summary>The pixels of a page, at once if they are read already; null once they were released.</summary>
    public PagePixels? Read(PicturePage page) => _pages.GetOrAdd(page, static page => new Lazy<PagePixels?>(() => PagePixels.Read(page))).Value;

    /// <summary>The next page that waits, in the order of reading.</summary>
    public PicturePage? NextReady()
    {
        if (!_ready.TryDequeue(out var page))
            return null;
        _room.Release();
        return page;
    }

    /// <summary>The page is on the graphics card: its pixels are no longer needed here.</summary>
    public void Release(PicturePage page) => _pages[page] = new Lazy<PagePixels?>((PagePixels?)null);
}
