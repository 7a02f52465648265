using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Shop.Products;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>
/// Lays the shop's goods out in a column that scrolls vertically, or in wide windows in a row that scrolls sideways. The inside of
/// each card adapts through its template's wide values.
/// </summary>
public sealed class ShopOrientation : Component
{
    private const int WideRows = 2;

    public ScrollView scrollRect { get; set; } = null!;

    public SceneObject Column { get; set; } = null!;

    public SceneObject Row { get; set; } = null!;

    public GridGroup Packs { get; set; } = null!;

    public ProductView RemoveAds { get; set; } = null!;

    public Vector2 UprightCell { get; set; }

    public Vector2 WideCell { get; set; }

    protected override void OnEnable()
    {
        World.View.Changed += OnViewChanged;
        ArrangeGoods();
    }

    protected override void OnDisable() => World.View.Changed -= OnViewChanged;

    /// <summary>The view also changes with the window's size and with a banner: then the goods stay where the player has scrolled them.</summary>
    private void OnViewChanged()
    {
        if (World.View.IsLandscape != Row.Active)
            ArrangeGoods();
    }

    private void ArrangeGoods()
    {
        bool isWide = World.View.IsLandscape;
        var (shown, hidden) = isWide ? (Row, Column) : (Column, Row);
        (Packs.CellSize, Packs.Constraint, Packs.ConstraintCount) = isWide ? (WideCell, GridConstraint.Rows, WideRows) : (UprightCell, GridConstraint.Columns, 1);
        (shown.Active, hidden.Active) = (true, false);
        foreach (var goods in hidden.Children.ToArray())
            goods.SetParent(shown, keepWorld: false);
        scrollRect.Content = shown.Rect;
        scrollRect.Axes = isWide ? ScrollAxes.Horizontal : ScrollAxes.Vertical;
        Start(ShowStart());
    }

    private IEnumerator<Wait> ShowStart()
    {
        yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;
        scrollRect.ScrollTo(new(0, 1));
    }
}
