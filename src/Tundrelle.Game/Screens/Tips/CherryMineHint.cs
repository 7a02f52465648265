using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Tips;

/// <summary>Changes the picture on the cherry mine's tip when the window turns. Until then the template's picture stays.</summary>
public sealed class CherryMineHint : Component
{
    public Image? imgToSet { get => field.Live(); set; }

    public Picture? cherryMineP { get; set; }

    public Picture? cherryMineL { get; set; }

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += HandleOnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChanged;

    private void HandleOnOrientationChanged(ScreenOrientation orientation)
    {
        imgToSet?.Picture = orientation == ScreenOrientation.LandscapeLeft ? cherryMineL : cherryMineP;
        imgToSet?.SetNativeSize();
    }
}
