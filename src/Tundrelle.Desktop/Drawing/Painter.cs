using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Tundrelle.Desktop.Text;
using Tundrelle.Desktop.Tools;
using Tundrelle.Engine;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Renders a world to the screen or to a picture file.</summary>
internal sealed class Painter : IDisposable
{
    /// <summary>Textures are made ahead after this many frames that loaded no picture, so never while the map is scrolled.</summary>
    private const int QuietFrames = 20;

    private readonly GraphicsDevice _device;
    private readonly PictureTextures _textures;
    private readonly PicturePages _pages;
    private readonly QuadBatch _batch;
    private readonly SceneDrawer _scene;
    private readonly Stopwatch _clock = Stopwatch.StartNew();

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

    /// <summary>Prepares a frame; false when it would look like the last one.</summary>
    public bool Prepare(World world)
    {
        _textures.BeginFrame(_clock.Elapsed.TotalSeconds, Canvas.ScaleFor(world.View.Size));
        _scene.Draw(world);
        if (_textures.LoadMissing())
            _scene.Draw(world, isAgain: true);
        return _batch.End() || _textures.HasVideoChanged;
    }

    /// <summary>Draws the prepared frame.</summary>
    public void Show()
    {
        _device.Clear(Ground);
        _batch.Show();
        Gui?.Show();
        _textures.EndFrame();
        _textures.LoadAhead();
        if (_textures.QuietFrames >= QuietFrames && !_pages.MakeAhead())
            _textures.MakeAhead();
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

    public void Dispose()
    {
        Gui?.Dispose();
        _batch.Dispose();
        _pages.Dispose();
        _textures.Dispose();
    }
}
