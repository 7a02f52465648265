using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Tundrelle.Engine.Videos;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Decodes the frames of a video into one texture.</summary>
internal sealed class VideoTexture : IDisposable
{
    private readonly WebpVideo _video;
    private readonly SKCodec? _codec;
    private readonly byte[] _pixels;
    private readonly Texture2D _texture;
    private int _shown = -1;

    public VideoTexture(GraphicsDevice device, WebpVideo video)
    {
        _video = video;
        using var data = SKData.CreateCopy(video.File);
        _codec = SKCodec.Create(data);
        _pixels = new byte[video.Width * video.Height * 4];
        _texture = new Texture2D(device, video.Width, video.Height);
        Part = new TexturePart(_texture, new Box(0, 0, 1, 1));
    }

    public TexturePart Part { get; }

    public double LastUse { get; set; }

    /// <summary>Brings the texture to the video's current frame; false if it shows that already. A damaged frame keeps the old pixels.</summary>
    public unsafe bool Refresh()
    {
        int wanted = _video.FrameIndex;
        if (wanted == _shown)
            return false;
        // A frame may hold only what changed, so the skipped ones are decoded too, unless the frame stands alone.
        bool standsAlone = _codec?.GetFrameInfo(wanted, out var info) == true && info.RequiredFrame < 0;
        int first = standsAlone ? wanted : wanted > _shown ? _shown + 1 : 0;
        var format = new SKImageInfo(_video.Width, _video.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        fixed (byte* pixels = _pixels)
        {
            for (int frame = first; frame <= wanted; frame++)
                _codec?.GetPixels(format, (nint)pixels, new SKCodecOptions(frame, standsAlone ? -1 : frame - 1));
        }
        _texture.SetData(_pixels);
        _shown = wanted;
        return true;
    }

    public void Dispose()
    {
        _codec?.Dispose();
        _texture.Dispose();
    }
}
