namespace Tundrelle.Game.Ui.Audio;

/// <summary>The player's sound and music switches. Muting happens here, so code that plays a sound need not check them.</summary>
public static class AudioManager
{
    /// <summary>The stored values are inverted: 1 means off.</summary>
    private const string SoundKey = "isSoundEnabled";
    private const string MusicKey = "isMusicEnabled";

    private sealed class Shared
    {
        public Action<bool>? SoundChanged;
        public Action<bool>? MusicChanged;
    }

    public static event Action<bool> OnSoundStatusChangedEvent
    {
        add => Events.SoundChanged += value;
        remove => Events.SoundChanged -= value;
    }

    public static event Action<bool> OnMusicStatusChangedEvent
    {
        add => Events.MusicChanged += value;
        remove => Events.MusicChanged -= value;
    }

    public static bool SoundStatus => World.Current.Sounds.HasEffects;

    public static bool MusicStatus => World.Current.Sounds.HasMusic;

    private static Shared Events => World.Current.Shared<Shared>();

    /// <summary>Reads both switches and the volume of the music from the preferences.</summary>
    public static void initAudioStatus()
    {
        var stored = World.Current.Preferences;
        SetSoundStatus(stored.GetInt(SoundKey) == 0);
        SetMusicStatus(stored.GetInt(MusicKey) == 0);
        MusicSelector.ReadVolume();
    }

    public static void SetSoundStatus(bool Status)
    {
        var world = World.Current;
        world.Sounds.HasEffects = Status;
        world.Preferences.SetInt(SoundKey, Status ? 0 : 1);
        Events.SoundChanged?.Invoke(Status);
    }

    public static void SetMusicStatus(bool Status)
    {
        var world = World.Current;
        world.Sounds.HasMusic = Status;
        world.Preferences.SetInt(MusicKey, Status ? 0 : 1);
        Events.MusicChanged?.Invoke(Status);
    }

    /// <summary>Silences the game during a full-screen advert (false) and then restores it (true). The player's switches do not change.</summary>
    public static void StopSoundWhenPlayVideo(bool isPlaySound) => World.Current.Sounds.Volume = isPlaySound ? 1 : 0;

    public static void ToggleSoundStatus() => SetSoundStatus(!SoundStatus);

    public static void ToggleMusicStatus() => SetMusicStatus(!MusicStatus);
}
