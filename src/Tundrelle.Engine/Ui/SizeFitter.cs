using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;

namespace Tundrelle.Engine.Ui;

/// <summary>Makes its box as large as what it holds: the content of a layout group or a text.</summary>
public sealed class SizeFitter : Component, ILayout
{
    public bool FitsWidth { get; set; } = true;

    public bool FitsHeight { get; set; } = true;

    void ILayout.Arrange()
    {
        if (!IsRunning || Object.Rect is not { } box)
            return;
        var size = Get<LayoutGroup>()?.ContentSize ?? Get<Label>()?.PreferredSize ?? box.Size;
        box.Size = new Vector2(FitsWidth ? size.X : box.Size.X, FitsHeight ? size.Y : box.Size.Y);
    }

    protected override void OnEnable()
    {
        var box = Object.Rect ?? Object.Add<Rectangle>();
        box.ContentChanged += Changed;
        // Turning the window gives the box its template size again.
        box.Resized += Changed;
        if (Get<Label>() is { } label)
            label.Changed += Changed;
        Changed();
    }

    protected override void OnDisable()
    {
        Object.Rect!.ContentChanged -= Changed;
        Object.Rect.Resized -= Changed;
        if (Get<Label>() is { } label)
            label.Changed -= Changed;
    }

    private void Changed() => World.Layout.Add(this);
}
