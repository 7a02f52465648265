namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Deactivates its object a fixed time after its last activation; the timer runs on while the object is inactive.</summary>
[Dormant("no template has it")]
public sealed class s_deactiveateParticles : Component
{
    public float delayToDestroy { get; set; } = 0.5f;

    protected override void OnEnable()
    {
        CancelCalls(nameof(Deactivate));
        Later(delayToDestroy, Deactivate);
    }

    private void Deactivate() => Object.Active = false;
}
