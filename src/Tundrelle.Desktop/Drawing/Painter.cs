using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Drawing;

/// <summary>All that is needed to show a world: on the screen or as a picture file.</summary>
sealed class Painter : IDisposable
{
    private readonly GraphicsDevice _device;
    private readonly SheetTextures _sheets;
    private readonly PicturePages _pages;
    private readonly QuadBatch _batch;
    private readonly SceneDrawer _scene;

    public Painter(GraphicsDevice device, FontSet fonts, PageReader reader)
    {
        _device = device;
        _sheets = new SheetTextures(device, reader);
        _pages = new PicturePages(device);
        _batch = new QuadBatch(device);
        _scene = new SceneDrawer(_batch, new PictureDrawer(_batch, _sheets), 
            new LabelDrawer(_batch, new PaintedTexts(fonts, _pages), _pages), new EffectDrawer(_batch, _sheets, _pages), _pages);
    }

    /// <summary>The draw calls of the last frame.</summary>
    public int Calls => _batch.Calls;

    /// <summary>Prepares a frame; false when it would look like the last one.</summary>
    public bool Prepare(World world, int width, int height)
    {
        _scene.Draw(world, width, height);
        return _batch.End();
    }

    /// <summary>Draws the prepared frame.</summary>
    public void Show()
    {
        _device.Clear(Color.Black);
        _batch.Show();
        _sheets.LoadAhead();
    }

    /// <summary>Draws the prepared frame into a file.</summary>
    public void Save(string file, int width, int height)
    {
        using var picture = new RenderTarget2D(_device, width, height);
        _device.SetRenderTarget(picture);
        Show();
        _device.SetRenderTarget(null);
        if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        using var stream = File.Create(file);
        picture.SaveAsPng(stream, width, height);
    }

    public void Dispose()
    {
        _batch.Dispose();
        _pages.Dispose();
        _sheets.Dispose();
    }
}
