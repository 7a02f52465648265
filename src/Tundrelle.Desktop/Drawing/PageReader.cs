using System.Collections.Concurrent;
using Tundrelle.Engine;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Visuals;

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

    /// <summary>Reads the pages that a world shows now side by side, then all others in the background.</summary>
    public void Start(World world)
    {
        Parallel.ForEach(PagesIn(world), page => Read(page));
        new Thread(() => ReadAll(world.Content.Pictures.Pages)) { IsBackground = true, Name = "pictures" }.Start();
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

    private static HashSet<PicturePage> PagesIn(World world)
    {
        var pages = new HashSet<PicturePage>();
        foreach (ref readonly var item in world.DrawOrder.Read())
        {
            if (item.Visual is PictureVisual { Picture: { } picture })
                pages.Add(picture.Page);
            else if (item.Visual is Skeleton { Pictures: [var first, ..] })
                pages.Add(first.Picture.Page);
        }
        return pages;
    }

    private void ReadAll(IReadOnlyList<PicturePage> pages)
    {
        foreach (var page in pages)
        {
            _room.Wait();
            Read(page);
            _ready.Enqueue(page);
        }
    }
}
