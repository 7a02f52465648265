using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Videos;

/// <summary>Plays an animated WebP file in the <see cref="Image"/> on its object, in the world's unscaled time.</summary>
public sealed class VideoPlayer : Component, IVideoPlayer, IEveryTick
{
    private WebpVideo? _video;
    private bool _isOpening;
    private long _steps;

    public event Action? Prepared;

    public event Action? Ended;

    public event Action<string>? Failed;

    public double Time => Math.Min(_steps / 60.0, Length);

    public double Length => _isOpening ? 0 : _video?.Length ?? 0;

    public bool IsPlaying { get; private set; }

    public Picture? Frame { get; private set; }

    public void Open(byte[]? file)
    {
        (_video, _isOpening, Frame) = (file is null ? null : WebpVideo.Read(file), true, null);
        Stop();
    }

    public void Play() => IsPlaying = _isOpening || Time < Length;

    public void Pause() => IsPlaying = false;

    public void Stop()
    {
        (IsPlaying, _steps) = (false, 0);
        _video?.Seek(0);
    }

    public void Tick()
    {
        if (_isOpening)
            Prepare();
        else if (IsPlaying)
            Advance();
    }

    private void Prepare()
    {
        _isOpening = false;
        if (_video is null)
        {
            IsPlaying = false;
            Failed?.Invoke("The file is not an animated WebP picture.");
            return;
        }
        Frame = EncodedPicture.Filling(new PicturePixels(_video.Width, _video.Height) { Video = _video });
        Get<Image>()?.Picture = Frame;
        Prepared?.Invoke();
    }

    private void Advance()
    {
        _steps++;
        _video!.Seek(Time);
        if (Time < Length)
            return;
        IsPlaying = false;
        Ended?.Invoke();
    }
}
