namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Hides its object some time after each time that it was shown.</summary>
public sealed class disableObject : Component
{
    public float delay { get; set; }

    protected override void OnEnable() => Start(nameof(disableIt), disableIt());

    private IEnumerator<Wait> disableIt()
    {
        yield return Wait.Seconds(delay);
        Object.Active = false;
    }
}
