using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Map.Lands.Particles;

/// <summary>Draws its particles in front of all windows for the first seconds of each showing.</summary>
[Dormant("no template has it")]
public sealed class EpisodeParticleLayerChange : Component
{
    /// <summary>With 0 they stay in front until they are hidden.</summary>
    public float Duration { get; set; } = 2;

    protected override void OnEnable()
    {
        Get<ParticleEmitter>()!.SortingLayer = SortingLayer.Particle;
        if (Duration != 0)
            Later(Duration, DisableThisObject);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        DisableThisObject();
    }

    private void DisableThisObject() => Get<ParticleEmitter>()?.SortingLayer = SortingLayer.Default;
}
