using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Windows;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>A scrolling row with the icons of the general tab. A click asks whether to visit the store.</summary>
public sealed class IconRow : Component
{
    private const float PopInterval = 0.05f;

    public SceneObject Content { get; set; } = null!;

    /// <summary>The hidden cell that is copied for each game; its child "icon" gets the picture.</summary>
    public SceneObject DummyContent { get; set; } = null!;

    /// <summary>The viewport. With an <see cref="IconStep"/> it is as wide as its icons, but no wider than its parent.</summary>
    public Rectangle ScrollRect { get; set; } = null!;

    /// <summary>The width for each icon; 0 leaves the viewport's size alone.</summary>
    public float IconStep { get; set; }

    /// <summary>Added to the icons' width.</summary>
    public float Margin { get; set; }

    [NamesContent(ContentKind.Template, StackManager.Folder)]
    public string Popup { get; set; } = RedirectToStorePopup.WindowName;

    private static IReadOnlyList<SpotAdDetails> Games => SpotAdController.instance.ParentGameList;

    protected override void OnEnable() => ScrollRect.Object.Parent!.Rect!.Resized += SetScrollWidth;

    protected override void OnDisable() => ScrollRect.Object.Parent!.Rect!.Resized -= SetScrollWidth;

    protected override void OnFirstFrame()
    {
        foreach (var (index, game) in Games.Index())
        {
            var cell = DummyContent.Clone(Content);
            (cell.Name, cell.Active, cell.LocalScale) = (game.GameId, true, Vector3.Zero);
            cell.Find<Image>("icon")!.Picture = SpotAdController.instance.LoadSpotAdIcon(game.IconName);
            cell.Get<Button>()!.Clicked += _ => RedirectToStorePopup.AskFor(game.GameId, this, Popup);
            Later(index * PopInterval, () => cell.RestartTween("in"));
        }
        SetScrollWidth();
    }

    private void SetScrollWidth()
    {
        if (IconStep > 0)
            ScrollRect.Size = ScrollRect.Size with { X = MathF.Min(ScrollRect.Object.Parent!.Rect!.Size.X, Games.Count * IconStep + Margin) };
    }
}
