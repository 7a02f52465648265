namespace Tundrelle.Game.Ui.Layout;

/// <summary>Something that lies differently in upright and in wide windows.</summary>
public abstract class OrientationLayout : Component
{
    /// <summary>Brings everything to its place for the present orientation.</summary>
    public abstract void Apply();

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Follow;
        Apply();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Follow;

    private void Follow(ScreenOrientation _) => Apply();
}
