namespace Tundrelle.Game.Ui.Layout;

/// <summary>A component whose layout differs between portrait and landscape.</summary>
public abstract class OrientationLayout : Component
{
    /// <summary>Applies the layout for the current orientation.</summary>
    public abstract void Apply();

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += Follow;
        Apply();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= Follow;

    private void Follow(ScreenOrientation _) => Apply();
}
