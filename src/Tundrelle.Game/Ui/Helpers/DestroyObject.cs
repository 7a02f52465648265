namespace Tundrelle.Game.Ui.Helpers;

/// <summary>
/// Returns an effect to its pool. The delay restarts each time the effect is enabled; when it has passed, the
/// effect is moved to the pool's root and plays for the same time again before it is taken back.
/// </summary>
public sealed class DestroyObject : Component
{
    public float Delay { get; set; }

    protected override void OnEnable() => Start(nameof(DespawnObject), DespawnObject());

    private IEnumerator<Wait> DespawnObject()
    {
        yield return Wait.Seconds(Delay);
        ParticleSpawner.ParticlePool.Despawn(Object, Delay);
        Object.SetParent(ParticleSpawner.PartiplePoolRoot);
    }
}
