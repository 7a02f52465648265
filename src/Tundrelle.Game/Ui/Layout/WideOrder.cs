using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>Gives the pictures and texts of its object another sorting order while the window is wide.</summary>
public sealed class WideOrder : OrientationLayout
{
    private (Visual Visual, int Upright)[]? _visuals;

    public int Order { get; set; }

    public override void Apply()
    {
        _visuals ??= [.. Object.GetAllBelow<Visual>(alsoInactive: true).Select(static visual => (visual, visual.SortingOrder))];
        foreach (var (visual, upright) in _visuals)
            visual.SortingOrder = World.View.IsLandscape ? Order : upright;
    }
}
