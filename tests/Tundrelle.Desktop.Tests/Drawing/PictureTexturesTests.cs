using System.Numerics;
using System.Text;
using SkiaSharp;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Tests.Drawing;

public sealed class PictureTexturesTests
{
    [Fact]
    public void A_picture_is_freed_when_unused_and_loaded_again_when_needed() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        var (shown, left) = (Red(1000, height: 1000), Red(1000, height: 1000));

        DrawFrame(textures, 0, shown, left);
        DrawFrame(textures, 1000, shown);

        Assert.True(textures.IsLoaded(shown));
        Assert.False(textures.IsLoaded(left));
        Assert.False(textures.Get(left).Texture.IsDisposed);
    });

    [Fact]
    public void What_is_still_used_of_a_texture_moves_before_it_is_freed() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        var (shown, left) = (Red(10), Red(400, height: 400));
        DrawFrame(textures, 0, shown, left);
        var texture = textures.Get(left).Texture;
        Assert.Same(texture, textures.Get(shown).Texture);

        DrawFrame(textures, 1000, shown);
        Assert.True(textures.IsLoaded(left));
        Assert.True(SpinWait.SpinUntil(textures.LoadAhead, TimeSpan.FromMinutes(10)));

        DrawFrame(textures, 1001, shown);
        Assert.False(textures.IsLoaded(left));
        Assert.True(textures.IsLoaded(shown));
        Assert.NotSame(texture, textures.Get(shown).Texture);
    });

    [Fact]
    public void Small_pictures_share_a_texture_and_keep_their_edges_there() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        var (red, other) = (textures.Get(Red(3)), textures.Get(Red(5)));
        Assert.Same(red.Texture, other.Texture);
        uint[] around = new uint[TexturePixels.Border + 3 + TexturePixels.Border];
        var (left, top) = ((int)(red.Part.Left * red.Texture.Width), (int)(red.Part.Top * red.Texture.Height));
        red.Texture.GetData(0, new(left - TexturePixels.Border, top - 1, around.Length, 1), around, 0, around.Length);
        Assert.All(around, static pixel => Assert.Equal(0xff0000ff, pixel));
    });

    [Fact]
    public void A_small_window_takes_pictures_at_half_their_size_until_it_grows() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        var picture = Red(60);
        foreach (var (scale, width) in new[] { (.5f, 30), (1, 60), (.5f, 60) })
        {
            textures.BeginFrame(0, scale);
            var (texture, part) = textures.Get(picture);
            Assert.Equal(width, part.Width * texture.Width, .01);
            uint[] pixels = new uint[width];
            texture.GetData(0, new((int)MathF.Round(part.Left * texture.Width), (int)MathF.Round(part.Top * texture.Height), width, 1), pixels, 0, width);
            Assert.All(pixels, static pixel => Assert.Equal(0xff0000ff, pixel));
        }
    });

    [Fact]
    public void A_long_picture_has_a_texture_of_its_own() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        Assert.Equal(3000 + 2 * TexturePixels.Border, textures.Get(Red(3000, height: 2)).Texture.Width);
    });

    [Fact]
    public void A_picture_near_the_view_loads_in_the_background() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        using var batch = new QuadBatch(device);
        batch.Begin(TestDevice.Side, TestDevice.Side);
        var drawer = new PictureDrawer(batch, textures);
        var (near, far) = (Shape(), Shape());
        Assert.False(drawer.Culls(near, Matrix3x2.CreateTranslation(-9, 0)));
        Assert.True(drawer.Culls(near, Matrix3x2.CreateTranslation(-11, 0)));
        Assert.True(drawer.Culls(far, Matrix3x2.CreateTranslation(-11 - TestDevice.Side, 0)));
        Assert.False(textures.IsLoaded(near.Picture));
        Assert.True(SpinWait.SpinUntil(textures.LoadAhead, TimeSpan.FromMinutes(10)));
        Assert.True(textures.IsLoaded(near.Picture));
        Assert.False(textures.IsLoaded(far.Picture));

        static PictureShape Shape() => new(Red(3), Vector2.Zero, new Vector2(10), 1, false, false);
    });

    [Fact]
    public void An_awaited_picture_loads_in_the_background_and_stays_though_textures_are_many() => TestDevice.Draw(device =>
    {
        using var textures = new PictureTextures(device, new PixelReader());
        var (awaited, left, large) = (Red(1000, height: 1000), Red(1000, height: 1000), Red(3000, height: 3000));
        textures.Await([awaited]);
        Assert.True(SpinWait.SpinUntil(textures.LoadAhead, TimeSpan.FromMinutes(10)));
        DrawFrame(textures, 0, left, large);
        DrawFrame(textures, 5, large);
        Assert.True(textures.IsLoaded(awaited));
        Assert.False(textures.IsLoaded(left));
    });

    [Theory]
    [InlineData(SKEncodedImageFormat.Png)]
    [InlineData(SKEncodedImageFormat.Jpeg)]
    public void Downloaded_bytes_are_decoded_and_a_damaged_file_stays_transparent(SKEncodedImageFormat format)
    {
        var red = Red(3, format).Pixels;
        using var whole = TexturePixels.Read(red);
        using var damaged = TexturePixels.Read(red with { Encoded = red.Encoded![..30] });
        Assert.Equal(0xff0000f0, whole[1, 1] & 0xfff0f0f0);
        Assert.Equal(0u, damaged[1, 1]);
    }

    [Theory]
    [InlineData(1, "damaged")]
    [InlineData(1, "")]
    [InlineData(0, "")]
    public void A_damaged_shipped_picture_stays_transparent(byte strips, string rest)
    {
        string file = Path.GetTempFileName();
        File.WriteAllBytes(file, [strips, 20, 0, 0, 0, 0, .. Encoding.ASCII.GetBytes(rest)]);
        using var pixels = TexturePixels.Read(new PicturePixels(30, 30, file));
        Assert.Equal(0u, pixels[1, 1]);
        File.Delete(file);
    }

    [Fact]
    public void A_large_download_is_decoded_to_fewer_pixels_and_keeps_its_size()
    {
        var picture = EncodedPicture.Read(Red(2000, height: 1000).Pixels.Encoded!, decodedSide: 500)!;
        using var pixels = TexturePixels.Read(picture.Pixels);
        Assert.Equal((new Vector2(2000, 1000), 500, 250), (picture.Size, picture.Pixels.Width, picture.Pixels.Height));
        Assert.Equal((0xff0000ffu, 0xff0000ffu), (pixels[0, 0], pixels[499, 249]));
    }

    private static void DrawFrame(PictureTextures textures, double seconds, params Picture[] pictures)
    {
        textures.BeginFrame(seconds);
        foreach (var picture in pictures)
            textures.Get(picture);
        textures.EndFrame();
    }

    private static Picture Red(int width, SKEncodedImageFormat format = SKEncodedImageFormat.Png, int height = 3)
    {
        using var bitmap = new SKBitmap(width, height);
        bitmap.Erase(SKColors.Red);
        using var file = bitmap.Encode(format, 100);
        return EncodedPicture.Read(file.ToArray())!;
    }
}
