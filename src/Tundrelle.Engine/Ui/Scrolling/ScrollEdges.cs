using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui.Scrolling;

/// <summary>Blurs the ends of the scroll view around it: a picture at the top and one at the bottom show while rows are hidden there.</summary>
public sealed class ScrollEdges : Component, IEveryTick
{
    /// <summary>With this much hidden, in canvas units, the picture shows in full.</summary>
    private const float FullAt = 24;

    private ScrollView? _view;

    public Image Top { get; set; } = null!;

    public Image Bottom { get; set; } = null!;

    public void Tick()
    {
        if (_view?.Content is not { } content)
            return;
        var (min, max) = _view.VisibleArea;
        Top.Alpha = Math.Clamp((content.Max.Y - max.Y) / FullAt, 0, 1);
        Bottom.Alpha = Math.Clamp((min.Y - content.Min.Y) / FullAt, 0, 1);
    }

    protected override void OnEnable() => _view = Object.GetAbove<ScrollView>();
}
