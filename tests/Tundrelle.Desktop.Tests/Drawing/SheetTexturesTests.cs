using System.Numerics;
using SkiaSharp;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Tests.Drawing;

public sealed class SheetTexturesTests
{
    [Fact]
    public void A_page_is_freed_when_unused_and_loaded_again_when_needed() => TestDevice.Draw(device =>
    {
        using var sheets = new SheetTextures(device, new PageReader());
        var (shown, left) = (Red(), Red());
        var texture = sheets.Get(left).Texture;
        foreach (double seconds in new[] { 0, 1000, 1001 })
        {
            sheets.BeginFrame(seconds);
            Assert.Equal(seconds > 0, sheets.IsLoaded(shown.Page));
            sheets.Get(shown);
        }
        Assert.True(texture.IsDisposed);
        Assert.False(sheets.Get(left).Texture.IsDisposed);
    });

    [Fact]
    public void A_picture_out_of_view_is_culled_and_its_page_loads_in_the_background() => TestDevice.Draw(device =>
    {
        using var sheets = new SheetTextures(device, new PageReader());
        using var batch = new QuadBatch(device);
        batch.Begin(TestDevice.Side, TestDevice.Side);
        var drawer = new PictureDrawer(batch, sheets);
        var shape = new PictureShape(Red(), Vector2.Zero, new Vector2(10), 1, false, false);
        Assert.False(drawer.Culls(shape, Matrix3x2.CreateTranslation(-9, 0)));
        Assert.True(drawer.Culls(shape, Matrix3x2.CreateTranslation(-11, 0)));
        Assert.False(sheets.IsLoaded(shape.Picture.Page));
        Assert.True(SpinWait.SpinUntil(sheets.LoadAhead, TimeSpan.FromSeconds(30)));
        Assert.True(sheets.IsLoaded(shape.Picture.Page));
    });

    [Theory]
    [InlineData(SKEncodedImageFormat.Png)]
    [InlineData(SKEncodedImageFormat.Jpeg)]
    public void Downloaded_bytes_are_decoded_and_a_damaged_file_stays_transparent(SKEncodedImageFormat format)
    {
        var page = Red(format).Page;
        Assert.True(PagePixels.Read(page).Levels[0] is [> 250, < 5, < 5, 255, ..]);
        Assert.All(PagePixels.Read(page with { Encoded = page.Encoded![..30] }).Levels[0], value => Assert.Equal(0, value));
    }

    private static Picture Red(SKEncodedImageFormat format = SKEncodedImageFormat.Png)
    {
        using var bitmap = new SKBitmap(3, 2);
        bitmap.Erase(SKColors.Red);
        using var file = bitmap.Encode(format, 100);
        return EncodedPicture.Read(file.ToArray())!;
    }
}
