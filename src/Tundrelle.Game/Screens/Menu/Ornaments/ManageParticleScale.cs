using Tundrelle.Engine.Effects;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Makes the particles of its object larger in a wide window.</summary>
public sealed class ManageParticleScale : OrientationLayout
{
    private const float WideSize = 0.55f;
    private const float UprightSize = 0.35f;

    public override void Apply() => Get<ParticleEmitter>()?.Size = World.View.IsLandscape ? WideSize : UprightSize;
}
