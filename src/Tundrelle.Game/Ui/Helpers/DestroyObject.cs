namespace Tundrelle.Game.Ui.Helpers;

/// <summary>
/// Gives an effect back to its pool by itself. The time runs anew each time the effect is shown; when it is over, the
/// effect leaves the place where it hangs and goes on for as long again.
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
