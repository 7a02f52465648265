namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Removes its object some time after its first frame, hidden or not.</summary>
[Dormant("no template has it")]
public sealed class s_destroyObject : Component
{
    public float delay { get; set; }

    protected override void OnFirstFrame() => Object.Destroy(delay);
}
