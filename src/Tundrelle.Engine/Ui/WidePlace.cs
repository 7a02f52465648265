using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Ui;

/// <summary>Gives its object one place in upright windows and another in wide ones, each time the view turns.</summary>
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
        (_isWide ? Wide : Upright)?.Apply(Object, Object.Rect is not null);
    }
}
