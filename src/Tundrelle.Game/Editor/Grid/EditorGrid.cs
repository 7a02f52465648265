using Tundrelle.Game.Board;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Grid;

/// <summary>The level's board as scene objects, with the numbers of its rows and columns. It stays beside every window.</summary>
public sealed class EditorGrid(SceneObject parent)
{
    /// <summary>Room for the frame and the numbers, in cells.</summary>
    private const float Margin = 1.9f;
    private const int FewestCellsInView = 7;
    private const int BoardOrder = 1000;
    private const int MarkOrder = 20000;
    private const int CursorOrder = 30000;

    private static readonly Tint s_numbers = Tint.Parse("#93A4C3");
    private static readonly Tint s_slot = new(1, 1, 1, 0.04f);
    private static readonly Tint s_cursor = new(1, 1, 1, 0.22f);

    private readonly SceneObject _root = new(parent.World, "Grid", parent);
    private LevelDocument _level = LevelDraft.Empty;
    private CellPosition? _cursor;

    /// <summary>Centres the board in an area of the GUI.</summary>
    public void Fit(Gui gui, GuiArea area)
    {
        var view = _root.World.View;
        var centre = gui.Corner + area.Centre * gui.Scale;
        float side = Math.Min(area.Width / Cells(_level.Grid.Columns), area.Height / Cells(_level.Grid.Rows)) * gui.Scale / view.PixelsPerUnit;
        _root.Position = view.ToWorld(centre with { Y = view.WindowSize.Y - centre.Y }) + new Vector3(0.2f * side, -0.2f * side, 0);
        _root.LocalScale = new Vector3(new Vector2(side / GamePlay.ObjectBaseScale), 1);

        static float Cells(int count) => Math.Max(FewestCellsInView, count) + Margin;
    }

    /// <summary>The middle of a cell in window pixels from the lower left corner.</summary>
    public Vector2 PixelOf(CellPosition cell) => _root.World.View.ToPixel(
        _root.Position + GameProcess.PlaceOf(cell.Row, cell.Column, _level.Grid.Rows, _level.Grid.Columns) * _root.LocalScale.X);

    public CellPosition? CellAt(Vector2 pixel)
    {
        var first = PixelOf(new(0, 0));
        var cells = (pixel - first) / (PixelOf(new(1, 1)) - first);
        var cell = new CellPosition((int)MathF.Round(cells.Y), (int)MathF.Round(cells.X));
        return _level.Grid.Contains(cell) ? cell : null;
    }

    /// <summary>Rebuilds the board if the level is another one, and the marks in any case.</summary>
    public void Show(LevelDocument level, Action<GridMarks> mark)
    {
        bool isNew = !ReferenceEquals(level, _level);
        _level = level;
        if (_root.World.IsHeadless)
            return;
        if (isNew)
            GenerateGrid();
        var marks = new GridMarks(Renew("Marks"), level.Grid, MarkOrder);
        foreach (var (index, marker) in level.Teleports.Index().Where(entry => level.Grid.Contains(entry.Item)))
            marks.Number(marker, index + 1);
        mark(marks);
    }

    /// <summary>Highlights the cell under the pointer.</summary>
    public void Point(CellPosition? cell)
    {
        if (cell == _cursor)
            return;
        _cursor = cell;
        var marks = new GridMarks(Renew("Cursor"), _level.Grid, CursorOrder);
        if (cell is { } pointed)
            marks.Shade(pointed, s_cursor);
    }

    private void GenerateGrid()
    {
        var (grid, board, preview) = (_level.Grid, Renew("Board"), Preview.Of(_level));
        DrawSlots(new GridMarks(board, grid, 0), grid);
        foreach (var (index, item) in preview.Items.Index())
            VisualCopies.Copy(item, board, BoardOrder + index);
        var over = new GridMarks(board, grid, BoardOrder + preview.Items.Length);
        foreach (var cell in preview.RandomCandies)
            over.Text(cell, "?", Tint.White.WithAlpha(0.4f), size: 0.42f);
        // A candy on a cell that cannot hold one stays in the file, so it is shown faintly.
        foreach (var cell in preview.WithoutCandy.Where(cell => grid[cell.Row, cell.Column].Candy != LevelCell.RandomCandy))
            over.Picture(cell, BoardIcons.Candy(grid[cell.Row, cell.Column].Candy), size: 0.6f, alpha: 0.45f);
    }

    private static void DrawSlots(GridMarks marks, LevelGrid grid)
    {
        for (int column = 0; column < grid.Columns; column++)
            marks.Text(new(-1, column), $"{column}", s_numbers, size: 0.3f, offset: new(0, 0.15f));
        for (int row = 0; row < grid.Rows; row++)
        {
            marks.Text(new(row, -1), $"{row}", s_numbers, size: 0.3f, offset: new(-0.1f, 0));
            for (int column = 0; column < grid.Columns; column++)
                marks.Shade(new(row, column), s_slot, size: 0.92f);
        }
    }

    private SceneObject Renew(string name)
    {
        _root.Find(name)?.DestroyNow();
        return new SceneObject(_root.World, name, _root);
    }
}
