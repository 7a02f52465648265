using Tundrelle.Engine.Pictures;

namespace Tundrelle.Engine.Videos;

/// <summary>Plays one silent video at a time. No event is raised inside a call.</summary>
public interface IVideoPlayer
{
    /// <summary>The video can be played: <see cref="Length"/> and <see cref="Frame"/> are known.</summary>
    event Action Prepared;

    event Action Ended;

    /// <summary>The file is no playable video; with the reason.</summary>
    event Action<string> Failed;

    /// <summary>Seconds played.</summary>
    double Time { get; }

    /// <summary>The video's length in seconds; 0 until it is prepared.</summary>
    double Length { get; }

    bool IsPlaying { get; }

    /// <summary>The picture that shows the frame at <see cref="Time"/>; null until the video is prepared.</summary>
    Picture? Frame { get; }

    /// <summary>Replaces the video with the content of a file, paused at its start. Null stands for a missing file.</summary>
    void Open(byte[]? file);

    /// <summary>Plays on from <see cref="Time"/>, or as soon as the video is prepared.</summary>
    void Play();

    void Pause();

    /// <summary>Pauses and rewinds.</summary>
    void Stop();
}
