using System.Numerics;

namespace Tundrelle.Engine.Ui;

public enum GridConstraint
{
    /// <summary>As many columns as fit.</summary>
    None,
    Columns,
    Rows,
}

/// <summary>Children in cells of one size, row by row.</summary>
public sealed class GridGroup : LayoutGroup
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);

    public Vector2 Spacing { get; set => Set(ref field, value); }

    public GridConstraint Constraint { get; set => Set(ref field, value); }

    /// <summary>How many columns or rows, as the constraint says.</summary>
    public int ConstraintCount { get; set => Set(ref field, value); } = 1;

    /// <summary>Uses no more columns than its rows need: four cells with room for three in a row lie two and two.</summary>
    public bool HasEvenRows { get; set => Set(ref field, value); }

    /// <summary>Centres a last row that is not full.</summary>
    public bool CentresLastRow { get; set => Set(ref field, value); }

    protected override Vector2 MeasureContent(List<Rectangle> content)
        => SizeOf(content.Count, Columns(content.Count, Object.Rect!.Size.X - Padding.X - Padding.Z));

    protected override void ArrangeContent(List<Rectangle> content, Vector2 room)
    {
        int columns = Columns(content.Count, room.X);
        var first = (room - SizeOf(content.Count, columns)) * AlignPart;
        int full = content.Count / columns * columns;
        float shift = CentresLastRow && full > 0 ? (columns - content.Count % columns) / 2f : 0;
        for (int i = 0; i < content.Count; i++)
        {
            content[i].Size = CellSize;
            Put(content[i], first + new Vector2(i % columns + (i < full ? 0 : shift), i / columns) * (CellSize + Spacing));
        }
    }

    private int Columns(int count, float width)
    {
        int columns = MostColumns(count, width), rows = (count + columns - 1) / columns;
        return HasEvenRows && rows > 1 ? (count + rows - 1) / rows : columns;
    }

    private int MostColumns(int count, float width) => Math.Max(1, Constraint switch
    {
        GridConstraint.Columns => ConstraintCount,
        GridConstraint.Rows => (count + ConstraintCount - 1) / Math.Max(1, ConstraintCount),
        _ => (int)((width + Spacing.X) / Math.Max(1, CellSize.X + Spacing.X)),
    });

    private Vector2 SizeOf(int count, int columns)
    {
        if (count == 0)
            return Vector2.Zero;
        var cells = new Vector2(Math.Min(count, columns), (count + columns - 1) / columns);
        return cells * (CellSize + Spacing) - Spacing;
    }
}
