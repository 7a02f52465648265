using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Videos;

/// <summary>
/// Plays an animated WebP file in the <see cref="Image"/> on its object, in the world's unscaled time. No event is raised inside a
/// call.
/// </summary>
public sealed class VideoPlayer : Component, IEveryTick
{
    private WebpVideo? _video;
    private bool _isOpening;
    private long _steps;

    /// <summary>The video can be played: <see cref="Length"/> and <see cref="Frame"/> are known.</summary>
    public event Action? Prepared;

    public event Action? Ended;

    /// <summary>The file is not a playable video; says why.</summary>
    public event Action<string>? Failed;

    /// <summary>Seconds played.</summary>
    public double Time => Math.Min(_steps / 60.0, Length);

    /// <summary>The video's length in seconds; 0 until it is prepared.</summary>
    public double Length => _isOpening ? 0 : _video?.Length ?? 0;

    public bool IsPlaying { get; private set; }

    /// <summary>The picture that shows the frame at <see cref="Time"/>; null until the video is prepared.</summary>
    public Picture? Frame { get; private set; }

    /// <summary>Replaces the video with the content of a file, paused at its start. Null stands for a missing file.</summary>
    public void Open(byte[]? file)
    {
        (_video, _isOpening, Frame) = (file is null ? null : WebpVideo.Read(file), true, null);
        Stop();
    }

    /// <summary>Plays on from <see cref="Time"/>, or as soon as the video is prepared.</summary>
    public void Play() => IsPlaying = _isOpening || Time < Length;

    public void Pause() => IsPlaying = false;

    /// <summary>Pauses and rewinds.</summary>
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
