using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Ui.Audio;

/// <summary>Gives the clips of its object a voice: a call in a clip plays a sound.</summary>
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
