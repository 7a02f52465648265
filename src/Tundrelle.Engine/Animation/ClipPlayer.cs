using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Animation;

/// <summary>
/// Plays clips on its object and its descendants. It restarts when enabled again. Stopping a clip leaves the current values in
/// place.
/// </summary>
public sealed class ClipPlayer : Component, IClipStage
{
    private readonly Playback _playback;
    private ObjectPose? _pose;

    public ClipPlayer() => _playback = new Playback(this, this);

    /// <summary>The clip that plays when none is named. It may be one of another object's player.</summary>
    public Clip? Clip { get; set; }

    /// <summary>Plays the clip each time the player is enabled.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    public float Speed
    {
        get => _playback.Speed;
        set => _playback.Speed = value;
    }

    public bool IsPlaying => _playback.IsPlaying;

    /// <summary>The clip of that name: the player's own, or one from the same sheet.</summary>
    public Clip? Find(string name) => Clip?.Name == name ? Clip : Clip?.Sheet.Find(name);

    public void Play()
    {
        if (Clip is not null)
            Play(Clip);
    }

    /// <summary>Plays a clip by its name from the start; without such a clip nothing changes.</summary>
    public void Play(string name)
    {
        if (Find(name) is { } clip)
            Play(clip);
        else
            World.Log.Warn($"{this}: there is no clip '{name}'.");
    }

    public void Play(Clip clip)
    {
        if (!IsRunning)
            return;
        (_pose ??= new ObjectPose(Object)).Take(clip);
        _playback.Start(clip, clip.Loops);
    }

    public void Stop() => _playback.Stop();

    protected override void OnEnable()
    {
        if (PlaysAtOnce)
            Play();
    }

    protected override void OnDisable() => Stop();

    void IClipStage.Show(Clip clip, float time, bool isLast) => _pose!.Show(clip, time, isLast);
}
