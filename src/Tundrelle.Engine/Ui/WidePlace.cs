using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Ui;

/// <summary>Switches its object between an upright and a wide placement when the view's orientation changes.</summary>
public sealed class WidePlace : Component
{
    private bool _isWide;

    public NodePlace? Upright { get; set; }

    public NodePlace? Wide { get; set; }

    protected override void OnEnable()
    {
        World.View.Changed += Turn;
        Turn();
    }

    protected override void OnDisable() => World.View.Changed -= Turn;

    private void Turn()
    {
        if (_isWide == World.View.IsLandscape)
            return;
        _isWide = !_isWide;
        if (Wide is { } wide)
            (_isWide ? wide : Upright)?.Switch(Object, wide);
        // A row or grid around it must place it again, even when its size is still the same.
        Object.Parent?.Rect?.ReportContentChange();
    }
}
