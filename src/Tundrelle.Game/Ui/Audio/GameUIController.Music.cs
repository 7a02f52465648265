using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ui;

// The music of the menus and the map.
public sealed partial class GameUIController
{
    /// <summary>Seconds at the end of a jingle in which the next music may already begin.</summary>
    public const float JingleTail = 0.6f;

    private const string MenuMusic = "UIBGSound";
    private const string TravelMusic = "MapBgSound";

    /// <summary>Between two pieces of the menus, so that the first has faded away.</summary>
    private const float MusicPause = 0.4f;
    private const float MusicFadeSeconds = 1.5f;
    private const float MusicHushSeconds = 0.4f;
    private const float MusicRiseSeconds = 0.8f;

    /// <summary>The beats in a bar of all pieces of the menus.</summary>
    private const int BarBeats = 4;

    /// <summary>A piece with fewer seconds left than this counts as played to its end.</summary>
    private const float LastSeconds = 5;

    /// <summary>Where each piece of the menus resumes next time.</summary>
    private readonly Dictionary<SoundClip, float> _places = [];

    /// <summary>Whose turn it is on the map.</summary>
    private string _mapMusic = TravelMusic;

    /// <summary>The source of the menu music.</summary>
    public SoundSource UIBGSound
    {
        get
        {
            var holder = Object.Find("UIBGSound") ?? new SceneObject(World, "UIBGSound", Object);
            if (holder.Get<SoundSource>() is { } known)
                return known;
            var source = holder.Add<SoundSource>();
            (source.Clip, source.Loops) = (World.Content.Sounds.Find(MenuMusic), true);
            return source;
        }
    }

    /// <summary>Takes the place of the map's music.</summary>
    public string? SeasonMusic { get; set; }

    /// <summary>
    /// The piece of the map, which already starts when the result of a level shows. When it has been played to its end, the menus'
    /// piece has its turn.
    /// </summary>
    public string MapMusic => SeasonMusic ?? _mapMusic;

    public void PlayMapMusic()
    {
        ChangeThemeBGSound(MapMusic);
        EnableBGSoundForUI();
    }

    public void PlayMenuMusic()
    {
        ChangeThemeBGSound(MenuMusic);
        EnableBGSoundForUI();
    }

    /// <summary>Starts the music of the menus, if it is not playing. After a level it waits for the end of the result's jingle.</summary>
    public void EnableBGSoundForUI() => EnableMusic(0);

    private void EnableMusic(float shortestWait)
    {
        var music = UIBGSound;
        float wait = Math.Max(shortestWait, World.Sounds.ResultSeconds - JingleTail);
        if (!music.IsPlaying)
        {
            music.Volume = wait > 0 ? 0 : 1;
            music.PlayDelayed(wait);
        }
        FadeMusic(1, MusicRiseSeconds, Math.Max(0, wait));
    }

    /// <summary>Changes the music of the menus. The piece that is playing is not restarted.</summary>
    public void ChangeThemeBGSound([NamesContent(ContentKind.Sound)] string name)
    {
        var (music, clip) = (UIBGSound, World.Content.Sounds.Find(name));
        if (music.Clip == clip)
            return;
        bool wasPlaying = music.IsPlaying;
        LeaveMusic();
        (music.Clip, music.From) = (clip, clip is null ? 0 : PlaceOf(clip));
        if (wasPlaying)
            EnableMusic(MusicPause);
    }

    /// <summary>
    /// In each run the map's piece first begins at a section that depends on the level, so players on short visits hear all of it over time.
    /// </summary>
    private float PlaceOf(SoundClip clip)
    {
        if (!_places.TryGetValue(clip, out float place) && clip is { Name: TravelMusic, Sections: [_, ..] sections })
            place = sections[Math.Max(0, UserProfile.lastUnlokedLevel - 1) % sections.Count];
        return place;
    }

    public void DisableBGSoundForUI()
    {
        if (UIBGSound.IsPlaying)
            FadeMusic(0, MusicFadeSeconds, then: EndMusic);
    }

    /// <summary>Silences the music of the menus until <see cref="RaiseMusic"/>; it plays on unheard.</summary>
    public void HushMusic() => FadeMusic(0, MusicHushSeconds);

    public void RaiseMusic() => FadeMusic(1, MusicRiseSeconds);

    /// <summary>Takes the place of an earlier fade.</summary>
    /// <param name="seconds">From silence to the full volume or back.</param>
    /// <param name="wait">Seconds before it begins.</param>
    private void FadeMusic(float volume, float seconds, float wait = 0, Action? then = null)
    {
        Stop(nameof(Fade));
        Start(nameof(Fade), Fade(UIBGSound, volume, seconds, wait, then));
    }

    private IEnumerator<Wait> Fade(SoundSource music, float volume, float seconds, float wait, Action? then)
    {
        yield return Wait.RealSeconds(wait);
        while (music.Volume != volume)
        {
            float change = World.Delta / seconds;
            music.Volume += Math.Clamp(volume - music.Volume, -change, change);
            yield return Wait.NextFrame;
        }
        then?.Invoke();
    }

    private void EndMusic()
    {
        LeaveMusic();
        UIBGSound.Volume = 1;
    }

    /// <summary>Next time, the piece resumes at the bar in which it was left.</summary>
    private void LeaveMusic()
    {
        var music = UIBGSound;
        if (music is { Clip: { BeatSeconds: > 0 } clip, Played: > 0 })
        {
            if (music.From + music.Played > clip.Seconds - LastSeconds)
                _mapMusic = clip.Name == TravelMusic ? MenuMusic : TravelMusic;
            float bar = clip.BeatSeconds * BarBeats;
            _places[clip] = music.From = music.Place > clip.Seconds - LastSeconds ? 0 : MathF.Floor(music.Place / bar) * bar;
        }
        music.Stop();
    }
}
