using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Ui.Audio;

/// <summary>Plays a sound each time its object is enabled, and repeats it if it has an <see cref="AudioDelay"/>.</summary>
[Dormant("no template has it")]
public sealed class s_playAudio : Component
{
    private const float FirstDelay = 0.1f;

    public SoundClip? audioClip { get; set; }

    public bool loopingEnabled { get; set; }

    /// <summary>Plays it without stopping the object's other sounds.</summary>
    public bool PlayOneShot { get; set; }

    /// <summary>Seconds from being enabled to the sound.</summary>
    public float PlayDelay { get; set; }

    /// <summary>Seconds from one sound to the next; 0 plays it once.</summary>
    public float AudioDelay { get; set; }

    /// <summary>Seconds before the first repeated sound.</summary>
    public float startDelay { get; set; }

    protected override void OnEnable() => Later(0, Begin);

    protected override void OnDisable() => CancelCalls();

    private void Begin()
    {
        var source = Object.GetOrAdd<SoundSource>();
        if (PlayOneShot)
        {
            source.PlayOnce(audioClip);
            return;
        }
        source.Clip = audioClip;
        source.Loops = loopingEnabled && AudioDelay <= 0;
        if (PlayDelay > 0)
            source.PlayDelayed(PlayDelay);
        else if (AudioDelay > 0)
            Later(startDelay + FirstDelay, source.Play, AudioDelay);
        else
            source.Play();
    }
}
