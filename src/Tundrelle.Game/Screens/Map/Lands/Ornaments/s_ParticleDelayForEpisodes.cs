using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Sets off an effect now and then, with the sound of its object's source while it is in view.</summary>
public sealed class s_ParticleDelayForEpisodes : TimedOrnament
{
    private float _next;
    private float _end;

    public SceneObject particleObject { get; set; } = null!;

    /// <summary>How long the effect shows.</summary>
    public float duration { get; set; } = 3;

    public float TimeToCallDelayAgain { get; set; } = 4;

    protected override void OnEnable()
    {
        base.OnEnable();
        (_next, particleObject.Active) = (RandomWait(), false);
    }

    protected override void Pose()
    {
        if (Age >= _next)
        {
            (_end, _next, particleObject.Active) = (Age + duration, Age + TimeToCallDelayAgain + RandomWait(), true);
            if (IsInView && Get<SoundSource>() is { } source)
                source.PlayOnce(source.Clip);
        }
        else if (Age >= _end)
        {
            particleObject.Active = false;
        }
    }

    private int RandomWait() => World.Looks.Range(4, 9);
}
