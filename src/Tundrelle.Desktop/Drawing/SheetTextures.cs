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

/// <summary>
/// The pages of the sheets, downloaded pictures and videos as textures. A page is loaded when one of its pictures is needed and
/// freed when none has been for a while.
/// </summary>
internal sealed class SheetTextures(GraphicsDevice device, PageReader reader) : IDisposable
{
    /// <summary>Long enough that going back and forth between two screens does not load their sheets each time.</summary>
    public const double KeepSeconds = 45;

    private readonly Dictionary<Picture, (SheetPicture Picture, Loaded Page)> _pictures = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<PicturePage, Loaded> _pages = new(ReferenceEqualityComparer.Instance);
    private double _now;
    private double _lastFrame;

    private sealed class Loaded(Texture2D texture, VideoTexture? video = null) : IDisposable
    {
        public Texture2D Texture => texture;

        public VideoTexture? Video => video;

        public double LastUse { get; set; }

        public void Dispose() => ((IDisposable?)video ?? texture).Dispose();
    }

    /// <summary>A video has moved on to another picture since <see cref="BeginFrame"/>.</summary>
    public bool HasVideoChanged { get; private set; }

    public bool IsLoaded(PicturePage page) => _pages.ContainsKey(page);

    /// <summary>Frees the pages that have been unused for too long.</summary>
    /// <param name="seconds">Any clock that runs forward.</param>
    public void BeginFrame(double seconds)
    {
        // Ages count up to the last frame, so a pause between two frames frees nothing that is on screen.
        (_lastFrame, _now) = (_now, seconds);
        HasVideoChanged = false;
        foreach (var (page, loaded) in _pages)
        {
            if (_lastFrame - loaded.LastUse > KeepSeconds)
                Free(page, loaded);
        }
    }

    /// <summary>The texture of a picture that is drawn now. Blocks if its page has to be loaded.</summary>
    public SheetPicture Get(Picture picture)
    {
        if (!_pictures.TryGetValue(picture, out var known))
        {
            var page = picture.Page;
            var source = picture.Source;
            var part = new Box(
                (float)source.X / page.Width, (float)source.Y / page.Height,
                (float)(source.X + source.Width) / page.Width, (float)(source.Y + source.Height) / page.Height);
            var loaded = _pages.GetValueOrDefault(page) ?? Load(page);
            _pictures[picture] = known = (new SheetPicture(loaded.Texture, part), loaded);
        }
        known.Page.LastUse = _now;
        HasVideoChanged |= known.Page.Video?.Refresh() == true;
        return known.Picture;
    }

    /// <summary>For a picture that is in the scene but not in view: keeps its page, or loads it in the background.</summary>
    public void Expect(Picture picture)
    {
        if (_pages.TryGetValue(picture.Page, out var loaded))
            loaded.LastUse = _now;
        else if (picture.Page.Video is null)
            reader.Request(picture.Page);
    }

    /// <summary>Uploads one page that was read in the background; false if none is ready.</summary>
    public bool LoadAhead()
    {
        if (reader.NextReady() is not { } page)
            return false;
        var pixels = reader.Take(page);
        if (!IsLoaded(page))
            Upload(page, pixels);
        return true;
    }

    public void Dispose()
    {
        foreach (var loaded in _pages.Values)
            loaded.Dispose();
    }

    private Loaded Load(PicturePage page)
    {
        if (page.Video is null)
            return Upload(page, reader.Take(page));
        var video = new VideoTexture(device, page.Video);
        return _pages[page] = new Loaded(video.Texture, video);
    }

    private Loaded Upload(PicturePage page, PagePixels pixels)
    {
        var texture = new Texture2D(device, page.Width, page.Height, mipmap: true, SurfaceFormat.Color);
        foreach (var (level, bytes) in pixels.Levels.Take(texture.LevelCount).Index())
            texture.SetData(level, null, bytes, 0, bytes.Length);
        return _pages[page] = new Loaded(texture) { LastUse = _now };
    }

    private void Free(PicturePage page, Loaded loaded)
    {
        _pages.Remove(page);
        foreach (var (picture, known) in _pictures)
        {
            if (known.Page == loaded)
                _pictures.Remove(picture);
        }
        loaded.Dispose();
    }
}
