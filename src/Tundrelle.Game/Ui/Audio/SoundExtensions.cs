using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Ui.Audio;

public static class SoundExtensions
{
    /// <summary>Plays a sound once, over the others of this object.</summary>
    public static void PlaySound(this SceneObject thing, [NamesContent(ContentKind.Sound)] string clip)
        => thing.GetOrAdd<SoundSource>().PlayOnce(thing.World.Content.Sounds.Find(clip));
}
