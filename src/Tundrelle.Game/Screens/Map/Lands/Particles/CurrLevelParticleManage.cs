using Tundrelle.Engine.Effects;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands.Particles;

/// <summary>Sizes the particles of the current level's marker, and those of its first two children, for the window's shape.</summary>
public sealed class CurrLevelParticleManage : OrientationLayout
{
    public override void Apply()
    {
        bool isWide = World.View.IsLandscape;
        Get<ParticleEmitter>()!.Size = isWide ? 2.5f : 0.9f;
        Object.Children[0].Get<ParticleEmitter>()!.Size = isWide ? new Between(0.06f, 0.15f) : new Between(0.04f, 0.1f);
        Object.Children[1].Get<ParticleEmitter>()!.Size = isWide ? 1 : 0.6f;
    }
}
