using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>Makes the cells of a grid with a fixed number of columns so high that its active children fill it.</summary>
public sealed class FillRows : Component
{
    protected override void OnFirstFrame()
    {
        Object.Rect!.Resized += Apply;
        Object.Rect.ContentChanged += Apply;
        Apply();
    }

    private void Apply()
    {
        var grid = Get<GridGroup>()!;
        int rows = Math.Max(1, (Object.Children.Count(static child => child.Active) + grid.ConstraintCount - 1) / grid.ConstraintCount);
        grid.CellSize = grid.CellSize with { Y = (Object.Rect!.Size.Y + grid.Spacing.Y) / rows - grid.Spacing.Y };
    }
}
