using Tundrelle.Engine.Effects;

namespace Tundrelle.Game.Ui;

/// <summary>Holds the pool from which all effects and flying pictures of the board and the screens come.</summary>
public sealed class ParticleSpawner : Component
{
    private const string PoolName = "ParticleSpawn";

    private ObjectPool? _pool;

    /// <summary>Lends effects by the names of the templates in templates/ParticleSpawn.</summary>
    public static ObjectPool ParticlePool => Current._pool ??= new ObjectPool(PoolName, Current.Object);

    /// <summary>The parent of the effects that are back in the pool.</summary>
    public static SceneObject PartiplePoolRoot => Current.Object;

    /// <summary>The scene's spawner; a scene without one gets it at the first effect.</summary>
    private static ParticleSpawner Current
        => Only<ParticleSpawner>.Instance ?? new SceneObject(World.Current, nameof(ParticleSpawner)).Add<ParticleSpawner>();

    protected override void OnCreate() => Only<ParticleSpawner>.Enter(this);
}
