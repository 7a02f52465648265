namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Deactivates its object a fixed time after each activation.</summary>
[Dormant("no template has it")]
public sealed class disableObject : Component
{
    public float delay { get; set; }

    protected override void OnEnable() => Start(nameof(Disable), Disable());

    private IEnumerator<Wait> Disable()
    {
        yield return Wait.Seconds(delay);
        Object.Active = false;
    }
}
