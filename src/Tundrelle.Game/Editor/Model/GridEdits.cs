using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>The operations on a level's board.</summary>
public static class GridEdits
{
    /// <summary>Rows and columns are added up to this number; a loaded board may be larger.</summary>
    public const int LargestSide = 9;

    public static bool Contains(this LevelGrid grid, CellPosition cell)
        => cell.Row >= 0 && cell.Row < grid.Rows && cell.Column >= 0 && cell.Column < grid.Columns;

    public static bool Contains(this LevelGrid grid, LevelStick stick) => grid.Contains(stick.First) && grid.Contains(stick.Second);

    public static LevelDocument PaintCell(this LevelDocument level, CellPosition at, CellCode code)
        => level.MapCells((place, cell) => place == at ? cell with { Code = code } : cell);

    public static LevelDocument PaintCandy(this LevelDocument level, CellPosition at, int candy)
        => level.MapCells((place, cell) => place == at ? cell with { Candy = candy } : cell);

    public static LevelDocument MapCells(this LevelDocument level, Func<CellPosition, LevelCell, LevelCell> map)
        => level.WithCells(level.Grid.Rows, level.Grid.Columns, at => map(at, level.Grid[at.Row, at.Column]));

    public static LevelDocument AddRow(this LevelDocument level)
        => level.Grid.Rows < LargestSide ? level.Resize(level.Grid.Rows + 1, level.Grid.Columns) : level;

    public static LevelDocument AddColumn(this LevelDocument level)
        => level.Grid.Columns < LargestSide ? level.Resize(level.Grid.Rows, level.Grid.Columns + 1) : level;

    public static LevelDocument RemoveRow(this LevelDocument level) => level.Resize(Math.Max(1, level.Grid.Rows - 1), level.Grid.Columns);

    public static LevelDocument RemoveColumn(this LevelDocument level) => level.Resize(level.Grid.Rows, Math.Max(1, level.Grid.Columns - 1));

    /// <summary>Places the stick, or removes the one that is there if it is of the same kind. A stick of the other kind is replaced.</summary>
    public static LevelDocument ToggleStick(this LevelDocument level, LevelStick stick)
    {
        if (!level.Grid.Contains(stick))
            return level;
        var old = level.Grid.Sticks.FirstOrDefault(IsAtThePlace);
        var others = level.Grid.Sticks.Where(other => !IsAtThePlace(other));
        return level.WithSticks(old?.IsBreakable == stick.IsBreakable ? others : others.Append(stick));

        bool IsAtThePlace(LevelStick other)
            => (other.First, other.Second) == (stick.First, stick.Second) || (other.Second, other.First) == (stick.First, stick.Second);
    }

    public static LevelDocument WithSticks(this LevelDocument level, IEnumerable<LevelStick> sticks)
        => level with { Grid = level.Grid with { Sticks = [.. sticks] } };

    public static LevelDocument WithoutSticksOutside(this LevelDocument level) => level.WithSticks(level.Grid.Sticks.Where(level.Grid.Contains));

    /// <summary>New cells are plain. What stands on removed cells, such as teleports, stays in the level.</summary>
    private static LevelDocument Resize(this LevelDocument level, int rows, int columns)
        => level.WithCells(rows, columns, at => level.Grid.Contains(at) ? level.Grid[at.Row, at.Column] : new(CellCode.Plain));

    private static LevelDocument WithCells(this LevelDocument level, int rows, int columns, Func<CellPosition, LevelCell> cellAt) => level with
    {
        Grid = level.Grid with
        {
            Cells = [.. Enumerable.Range(0, rows).Select(row => Enumerable.Range(0, columns).Select(column => cellAt(new(row, column))).ToArray())],
        },
    };
}
