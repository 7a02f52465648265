using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.Damage;

/// <summary>How a layer that counts as a walnut looks and sounds when it breaks.</summary>
/// <param name="IsLoud">The loud sounds share one turn in a cascade step, and the soft ones another.</param>
public sealed record StoneBreak(
    [NamesContent(ContentKind.Template, "ParticleSpawn/")] string Particle, [NamesContent(ContentKind.Sound)] string Sound, bool IsLoud)
{
    /// <summary>A layer with others under it.</summary>
    public static StoneBreak Half { get; } = new("chocolate blast new", GamePlaySounds.wallnutBreakHalf, IsLoud: false);

    /// <summary>The last layer.</summary>
    public static StoneBreak Full { get; } = new("double layer plate", GamePlaySounds.wallnutBreakFull, IsLoud: true);
}
