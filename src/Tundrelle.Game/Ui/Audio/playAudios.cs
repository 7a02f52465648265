using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Ui.Audio;

/// <summary>Plays the sounds that the animation clips of its object call for.</summary>
public sealed class playAudios : Component
{
    public bool doPlaySounds { get; set; } = true;

    [Bound]
    public void PlayAudioClip([NamesContent(ContentKind.Sound)] string clip)
    {
        if (doPlaySounds)
            Object.PlaySound(clip);
    }
}
