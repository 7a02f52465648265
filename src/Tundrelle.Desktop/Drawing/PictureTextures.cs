using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// The textures of the pictures that are in the scene: shipped, downloaded and videos. A picture is loaded when it is needed and
/// freed when it has not been for a while.
/// </summary>
internal sealed class PictureTextures(GraphicsDevice device, PixelReader reader) : IDisposable
{
    /// <summary>Long enough that going back and forth between two screens does not load their pictures each time.</summary>
    public const double KeepSeconds = 45;

    /// <summary>The same while there are more pixels on textures than <see cref="PixelLimit"/>.</summary>
    private const double CrowdedKeepSeconds = 1;

    private const long FullSizeLimit = 8 << 20;

    /// <summary>
    /// In a window with no more pixels to a canvas unit than this, pictures are loaded at half their size. They have 1.5 pixels to a
    /// unit, so even an enlarged one stays sharp.
    /// </summary>
    private const float SmallScale = .6f;

    private const int PageSide = 1024;
    private const int SmallPageSide = 768;

    /// <summary>A texture with a smaller free share is not searched for room for a sheet's first picture.</summary>
    private const float LeastRoom = .1f;

    /// <summary>A texture of which only this share is still used is given up, and its pictures move to others.</summary>
    private const float LeastUsed = .5f;

    /// <summary>About how many pixels are uploaded in a frame, of those that were read ahead.</summary>
    private const int PixelsPerFrame = 256 << 10;

    private readonly Dictionary<PicturePixels, LoadedPicture> _pictures = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<PicturePixels, VideoTexture> _videos = new(ReferenceEqualityComparer.Instance);
    private readonly List<TexturePage> _pages = [];

    /// <summary>Where the last small picture of each sheet went. Pictures of a sheet are drawn side by side, and those of one texture take one draw call.</summary>
    private readonly Dictionary<string, TexturePage> _homes = [];

    private readonly TexturePool _pool = new(device);
    private readonly List<PicturePixels> _missing = [];
    private HashSet<PicturePixels> _awaited = [];
    private double _now;

    /// <summary>A video has moved on to another picture since <see cref="BeginFrame"/>.</summary>
    public bool HasVideoChanged { get; private set; }

    /// <summary>Frames since the last one that loaded a picture.</summary>
    public int QuietFrames { get; private set; }

    public bool IsLoaded(Picture picture) => _pictures.ContainsKey(picture.Pixels);

    /// <summary>With more pixels on textures, those that are not drawn are freed early.</summary>
    private long PixelLimit => reader.Halves ? FullSizeLimit / 2 : FullSizeLimit;

    private long PixelsInUse
    {
        get
        {
            long pixels = 0;
            foreach (var page in _pages)
                pixels += page.Width * page.Height;
            return pixels;
        }
    }

    /// <param name="seconds">Any clock that runs forward.</param>
    /// <param name="scale">Pixels of the window in a canvas unit.</param>
    public void BeginFrame(double seconds, float scale = 1)
    {
        _now = seconds;
        HasVideoChanged = false;
        QuietFrames++;
        bool isSmall = scale <= SmallScale;
        if (reader.Halves && !isSmall)
            FreeAll();
        reader.Halves = isSmall && (reader.Halves || _pages.Count == 0);
        _pool.PageSide = reader.Halves ? SmallPageSide : PageSide;
    }

    /// <summary>Frees what has been unused for too long. Call it when the frame has been drawn.</summary>
    public void EndFrame()
    {
        foreach (var (source, video) in _videos)
        {
            if (_now - video.LastUse > KeepSeconds)
                Free(source, video);
        }
        long pixels = PixelsInUse;
        double since = _now - (pixels > PixelLimit ? CrowdedKeepSeconds : KeepSeconds);
        foreach (var page in _pages)
        {
            float used = page.UsedSince(since);
            if (used == 0)
            {
                Free(page, PixelLimit - pixels + page.Width * page.Height);
                break;
            }
            if (page.IsLeaving == used <= LeastUsed)
                continue;
            page.IsLeaving = !page.IsLeaving;
            if (page.IsLeaving)
                ReadAgain(page, since);
        }
    }

    /// <summary>Makes an empty texture for the next pictures, which takes a few milliseconds; false if there is no room for it.</summary>
    public bool MakeAhead() => _pool.MakeAhead(PixelLimit - PixelsInUse);

    /// <summary>The texture of a picture that is drawn now; null if it has yet to be loaded by <see cref="LoadMissing"/>.</summary>
    public TexturePart? Find(Picture picture)
    {
        var source = picture.Pixels;
        if (source.Video is not null)
            return Show(source, source.Video);
        if (_pictures.TryGetValue(source, out var loaded))
        {
            loaded.LastUse = _now;
            return loaded.Part;
        }
        reader.Request(source);
        _missing.Add(source);
        return null;
    }

    /// <summary>The texture of a picture, which is loaded if need be.</summary>
    public TexturePart Get(Picture picture)
    {
        if (Find(picture) is { } part)
            return part;
        LoadMissing();
        return _pictures[picture.Pixels].Part;
    }

    /// <summary>Loads the pictures that <see cref="Find"/> did not, read in parallel; false if there are none.</summary>
    public bool LoadMissing()
    {
        if (_missing.Count == 0)
            return false;
        foreach (var source in _missing)
        {
            if (!_pictures.ContainsKey(source))
                Load(source);
        }
        _missing.Clear();
        return true;
    }

    /// <summary>For a picture that is in the scene but not in view: keeps it, or loads it in the background.</summary>
    public void Expect(Picture picture)
    {
        if (_pictures.TryGetValue(picture.Pixels, out var loaded))
            loaded.LastUse = _now;
        else if (picture.Pixels.Video is null)
            reader.Request(picture.Pixels);
    }

    /// <summary>
    /// Loads pictures in the background that are not in the scene but soon will be, and keeps them for a while even if there are many
    /// textures. Any thread may call it.
    /// </summary>
    public void Await(IEnumerable<Picture> pictures)
    {
        PicturePixels[] sources = [.. pictures.Select(static picture => picture.Pixels).Where(static source => source.Video is null)];
        _awaited = new(sources, ReferenceEqualityComparer.Instance);
        foreach (var source in sources)
            reader.Request(source);
    }

    /// <summary>Uploads some pictures that were read in the background; false if none is ready.</summary>
    public bool LoadAhead()
    {
        int pixels = 0;
        while (pixels < PixelsPerFrame && reader.NextReady() is { } source)
        {
            Load(source);
            pixels += source.Width * source.Height;
        }
        return pixels > 0;
    }

    public void Dispose()
    {
        foreach (var page in _pages)
            page.Dispose();
        foreach (var video in _videos.Values)
            video.Dispose();
        _pool.Dispose();
    }

    private TexturePart Show(PicturePixels source, Engine.Videos.WebpVideo video)
    {
        if (!_videos.TryGetValue(source, out var texture))
            _videos[source] = texture = new VideoTexture(device, video);
        texture.LastUse = _now;
        HasVideoChanged |= texture.Refresh();
        return texture.Part;
    }

    /// <summary>Requests what is still used of a page. When it is read, <see cref="LoadAhead"/> puts it elsewhere.</summary>
    private void ReadAgain(TexturePage page, double since)
    {
        foreach (var picture in page.Pictures)
        {
            if (picture.LastUse >= since)
                reader.Request(picture.Source);
        }
    }

    private void Load(PicturePixels source)
    {
        QuietFrames = 0;
        using var pixels = reader.Take(source);
        if (_pictures.TryGetValue(source, out var before))
        {
            if (!before.Page.IsLeaving)
                return;
            before.Page.Remove(before);
        }
        var picture = Place(source, pixels);
        picture.LastUse = _awaited.Remove(source) ? _now + KeepSeconds : _now;
        _pictures[source] = picture;
    }

    private LoadedPicture Place(PicturePixels source, TexturePixels pixels)
    {
        if (Math.Max(pixels.Width, pixels.Height) > _pool.PageSide)
            return Open(_pool.Take(pixels.Width, pixels.Height)).Add(source, pixels)!;
        string sheet = source.File ?? "";
        if (_homes.TryGetValue(sheet, out var home) && home.Add(source, pixels) is { } neighbour)
            return neighbour;
        foreach (var page in _pages)
        {
            if (page.Room >= LeastRoom && page.Add(source, pixels) is { } picture)
            {
                _homes[sheet] = page;
                return picture;
            }
        }
        var next = Open(_pool.TakePage());
        _homes[sheet] = next;
        return next.Add(source, pixels)!;
    }

    private TexturePage Open(TexturePage page)
    {
        _pages.Add(page);
        return page;
    }

    /// <summary>The window became larger, so everything is needed at its full size.</summary>
    private void FreeAll()
    {
        while (_pages.Count > 0)
            Free(_pages[^1], FullSizeLimit);
    }

    /// <param name="emptyLimit">How many pixels of empty textures may be kept for later.</param>
    private void Free(TexturePage page, long emptyLimit)
    {
        _pages.Remove(page);
        foreach (var (sheet, home) in _homes)
        {
            if (home == page)
                _homes.Remove(sheet);
        }
        foreach (var picture in page.Pictures)
            _pictures.Remove(picture.Source);
        _pool.Return(page, emptyLimit);
    }

    private void Free(PicturePixels source, VideoTexture video)
    {
        _videos.Remove(source);
        video.Dispose();
    }
}
