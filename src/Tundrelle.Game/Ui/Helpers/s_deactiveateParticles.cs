namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Hides its object some time after it was shown last, even if it was hidden meanwhile.</summary>
public sealed class s_deactiveateParticles : Component
{
    public float delayToDestroy { get; set; } = 0.5f;

    protected override void OnEnable()
    {
        CancelCalls(nameof(deactivateObject));
        Later(delayToDestroy, deactivateObject);
    }

    private void deactivateObject() => Object.Active = false;
}
