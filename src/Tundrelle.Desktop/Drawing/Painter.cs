using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Tundrelle.Desktop.Text;
using Tundrelle.Desktop.Tools;
using Tundrelle.Engine;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Renders a world to the screen or to a picture file.</summary>
internal sealed class Painter : IDisposable
{
    /// <summary>
    /// Textures are made ahead after this many frames that loaded no picture, in one that looks like the last: never while the map
    /// is scrolled.
    /// </summary>
    private const int QuietFrames = 20;

    /// <summary>How much the picture before a cut grows until it is gone, as a share of its size.</summary>
    private const float OldPictureGrowth = 0.06f;

    private readonly GraphicsDevice _device;
    private readonly PictureTextures _textures;
    private readonly PicturePages _pages;
    private readonly QuadBatch _batch;
    private readonly SceneDrawer _scene;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private RenderTarget2D? _oldPicture;
    private int _cuts;

    public Painter(GraphicsDevice device, FontSet fonts)
    {
        _device = device;
        _textures = new PictureTextures(device, new PixelReader());
        _pages = new PicturePages(device);
        _batch = new QuadBatch(device);
        _scene = new SceneDrawer(_batch, new PictureDrawer(_batch, _textures),
            new LabelDrawer(_batch, new PaintedTexts(fonts, _pages), _pages), new EffectDrawer(_batch, _textures, _pages),
            new LineDrawer(_batch, _pages), _pages);
    }

    /// <summary>The clear colour.</summary>
    public Color Ground { get; set; } = new(0xb9, 0xe0, 0xf8); // the sky above the snow

    /// <summary>The designers' GUI, drawn over the scene; null until <see cref="StartGui"/>.</summary>
    public DesktopGui? Gui { get; private set; }

    public DesktopGui StartGui() => Gui ??= new DesktopGui(_device, _textures);

    /// <summary>Makes the empty textures that the first frames fill, until the game is loaded.</summary>
    /// <param name="window">Its size in pixels, which decides that of the textures.</param>
    public void MakeAhead(System.Numerics.Vector2 window, Task loading)
    {
        _textures.BeginFrame(_clock.Elapsed.TotalSeconds, Canvas.ScaleFor(window));
        while (!loading.IsCompleted && (_pages.MakeAhead() || _textures.MakeAhead()))
        {
        }
    }

    /// <summary>Prepares the pictures that the next screen will probably show. Any thread may call it.</summary>
    public void Await(IEnumerable<Picture> pictures) => _textures.Await(pictures);

    /// <summary>Prepares a frame; false when it would look like the last one.</summary>
    public bool Prepare(World world)
    {
        KeepOldPicture(world.View);
        _textures.BeginFrame(_clock.Elapsed.TotalSeconds, Canvas.ScaleFor(world.View.Size));
        _scene.Draw(world);
        if (_textures.LoadMissing())
            _scene.Draw(world, isAgain: true);
        DrawOldPicture(world.View.OldPicture);
        if (_batch.End() || _textures.HasVideoChanged)
            return true;
        if (_textures.QuietFrames >= QuietFrames && !_pages.MakeAhead())
            _textures.MakeAhead();
        return false;
    }

    /// <summary>Draws the prepared frame.</summary>
    public void Show()
    {
        _device.Clear(Ground);
        _batch.Show();
        Gui?.Show();
        _textures.EndFrame();
        if (_textures.QuietFrames > 0) // else it has taken long enough
            _textures.LoadAhead();
    }

    /// <summary>Draws a world into a file.</summary>
    public void Save(World world, string file)
    {
        using var picture = Take(world);
        picture.Save(file);
    }

    /// <summary>Takes a picture of a world.</summary>
    public unsafe SKImage Take(World world)
    {
        Prepare(world);
        var (width, height) = ((int)world.View.WindowSize.X, (int)world.View.WindowSize.Y);
        using var target = new RenderTarget2D(_device, width, height);
        _device.SetRenderTarget(target);
        Show();
        _device.SetRenderTarget(null);
        byte[] pixels = new byte[width * height * 4];
        target.GetData(pixels);
        fixed (byte* start = pixels)
            return SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)start, width * 4);
    }

    /// <summary>The batch still holds the frame before a cut, and its textures are loaded.</summary>
    private void KeepOldPicture(View view)
    {
        if (view.Cuts == _cuts)
            return;
        _cuts = view.Cuts;
        if (view.OldPicture == 0)
            return;
        var target = new RenderTarget2D(_device, (int)view.WindowSize.X, (int)view.WindowSize.Y);
        _device.SetRenderTarget(target);
        _device.Clear(Ground);
        _batch.Show();
        _device.SetRenderTarget(null);
        _oldPicture?.Dispose();
        _oldPicture = target;
    }

    /// <summary>Lays the picture from before a cut over the frame. It comes a little nearer while it fades.</summary>
    private void DrawOldPicture(float share)
    {
        if (_oldPicture is not { } old)
            return;
        if (share == 0)
        {
            old.Dispose();
            _oldPicture = null;
            return;
        }
        var whole = new Microsoft.Xna.Framework.Rectangle(0, 0, old.Width, old.Height);
        var size = new System.Numerics.Vector2(old.Width, old.Height);
        var edge = size * (OldPictureGrowth * (1 - share) / 2);
        _batch.Clip(whole);
        _batch.Draw(old, -edge, new(size.X + edge.X, -edge.Y), size + edge, new(-edge.X, size.Y + edge.Y), new Box(0, 0, 1, 1),
            0x01010101u * (uint)(255 * share * share * (3 - 2 * share)));
    }

    public void Dispose()
    {
        _oldPicture?.Dispose();
        Gui?.Dispose();
        _batch.Dispose();
        _pages.Dispose();
        _textures.Dispose();
    }
}
