using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>For the matches of a move after those that climbed the whole scale.</summary>
    private const float LongCascadeVolume = 0.7f;

    /// <summary>Plays a sound of the board. The matches of a move climb the scale.</summary>
    /// <param name="limit">At most once in a step of the cascade.</param>
    public void PlayClip([NamesContent(ContentKind.Sound)] string CurrentClip, float Delay = 0, bool limit = false)
    {
        if (Pass.doneAudios.Contains(CurrentClip))
            return;
        if (limit)
            Pass.doneAudios.Add(CurrentClip);
        if (World.Content.Sounds.Find(CurrentClip) is not { } clip)
            return;
        float volume = 1;
        if (CurrentClip is GamePlaySounds.MatchClip or GamePlaySounds.goalMatchClip)
        {
            if (Move.matchesHeard > clip.Steps)
                volume = LongCascadeVolume;
            clip = clip.Climb(Move.matchesHeard++);
        }
        if (Delay > 0)
            Later(Delay, () => Play(clip, volume));
        else
            Play(clip, volume);
    }

    private void Play(SoundClip clip, float volume) => Object.GetOrAdd<SoundSource>().PlayOnce(clip, volume);
}
