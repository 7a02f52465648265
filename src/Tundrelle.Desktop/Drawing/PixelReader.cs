using System.Collections.Concurrent;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Drawing;

/// <summary>Reads and unpacks pictures in the background, and holds the pixels until they are taken.</summary>
internal sealed class PixelReader
{
    private readonly ConcurrentDictionary<PicturePixels, Lazy<TexturePixels>> _pictures = new(ReferenceEqualityComparer.Instance);
    private readonly ConcurrentQueue<PicturePixels> _ready = [];

    /// <summary>Pictures are read at half their size.</summary>
    public bool Halves { get; set; }

    /// <summary>Starts to read a picture in the background, unless that has begun already.</summary>
    public void Request(PicturePixels picture)
    {
        if (!_pictures.ContainsKey(picture))
            Start(picture);
    }

    /// <summary>Hands over a picture's pixels and forgets them. Blocks until they are read.</summary>
    public TexturePixels Take(PicturePixels picture)
    {
        if (_pictures.TryRemove(picture, out var reading))
        {
            if (reading.Value.IsHalved == Halves)
                return reading.Value;
            reading.Value.Dispose();
        }
        return TexturePixels.Read(picture, Halves);
    }

    /// <summary>A picture that <see cref="Take"/> would not block for, or null.</summary>
    public PicturePixels? NextReady()
    {
        while (_ready.TryDequeue(out var picture))
        {
            if (_pictures.TryGetValue(picture, out var reading) && reading.IsValueCreated)
                return picture;
        }
        return null;
    }

    private void Start(PicturePixels picture)
    {
        var reading = _pictures.GetOrAdd(picture, picture => new Lazy<TexturePixels>(() => TexturePixels.Read(picture, Halves)));
        Task.Run(() =>
        {
            _ = reading.Value;
            _ready.Enqueue(picture);
        });
    }
}
