using Tundrelle.Engine.Effects;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands.Particles;

/// <summary>Enlarges its particles in a wide window: their size follows the window's height, while the map's does not.</summary>
public sealed class ManageParticleScale : OrientationLayout
{
    public override void Apply() => Get<ParticleEmitter>()!.Size = World.View.IsLandscape ? 0.55f : 0.35f;
}
