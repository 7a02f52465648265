namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Removes its object some time after its first frame, unless it is hidden before.</summary>
public sealed class DeleteObject : Component
{
    public float Delay { get; set; }

    protected override void OnFirstFrame() => Start(Delete());

    private IEnumerator<Wait> Delete()
    {
        yield return Wait.Seconds(Delay);
        Object.Destroy();
    }
}
