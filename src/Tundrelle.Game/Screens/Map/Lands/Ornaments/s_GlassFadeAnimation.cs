using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Lets its picture shimmer: after <see cref="delay"/> it fades in for a second, out for a second, and rests for two.</summary>
public sealed class s_GlassFadeAnimation : TimedOrnament
{
    private const float Brightest = 0.5f;
    private const float RestSeconds = 2;

    public float delay { get; set; }

    /// <summary>Sparkles that begin a few seconds after the first showing.</summary>
    public ParticleEmitter? highlights { get; set; }

    protected override void OnFirstFrame()
    {
        highlights?.Delay = World.Looks.Range(2, 6);
        highlights?.Play();
    }

    protected override void Pose()
    {
        float time = Age % (delay + 2 + RestSeconds) - delay;
        Get<Visual>()!.Alpha = time < 2 ? Brightest * BackAndForth(time, 1) : 0;
    }
}
