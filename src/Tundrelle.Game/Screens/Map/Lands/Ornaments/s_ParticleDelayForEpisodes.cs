using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Sets off an effect now and then, and only sometimes its source's sound with it, at a different pitch each time.</summary>
public sealed class s_ParticleDelayForEpisodes : TimedOrnament
{
    private const int ShortestSilence = 15;
    private const int LongestSilence = 31;

    private float _nextSound;
    private int _pitch;
    private float _next;
    private float _end;

    public SceneObject particleObject { get; set; } = null!;

    /// <summary>How long the effect shows.</summary>
    public float duration { get; set; } = 3;

    public float TimeToCallDelayAgain { get; set; } = 4;

    protected override void OnEnable()
    {
        base.OnEnable();
        (_next, _nextSound, particleObject.Active) = (RandomWait(), 0, false);
    }

    protected override void Pose()
    {
        if (Age >= _next)
        {
            (_end, _next, particleObject.Active) = (Age + duration, Age + TimeToCallDelayAgain + RandomWait(), true);
            if (Age >= _nextSound && IsHeard && Get<SoundSource>() is { Clip: { } clip } source)
            {
                _nextSound = Age + World.Looks.Range(ShortestSilence, LongestSilence);
                _pitch = (_pitch + World.Looks.Range(1, clip.Steps + 1)) % (clip.Steps + 1);
                source.PlayOnce(clip.Climb(_pitch));
            }
        }
        else if (Age >= _end)
        {
            particleObject.Active = false;
        }
    }

    private int RandomWait() => World.Looks.Range(4, 9);
}
