using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>One line of a placement list. It may be half filled; each kind of object uses the values that it has.</summary>
public sealed record Slot
{
    public int? Row { get; init; }
    public int? Column { get; init; }

    /// <summary>With <see cref="Columns"/>, a rectangle or twice the number of a shape.</summary>
    public ObjectSize? Rows { get; init; }
    public ObjectSize? Columns { get; init; }

    public bool IsFlipped { get; init; }
    public ObjectSize? Variation { get; init; }
    public IReadOnlyList<int> Colors { get; init; } = [];
    public IReadOnlyList<int> Counts { get; init; } = [];

    /// <summary>Null while the anchor or the size is missing.</summary>
    public Placement? Place => (Row, Column, Rows, Columns) is ({ } row, { } column, { } rows, { } columns) ? new(new(row, column), rows, columns) : null;

    public int? Shape => Rows is { IsShape: true } size ? size.Number : null;

    public bool IsBlank => this is { Row: null, Column: null, Rows: null, Columns: null, IsFlipped: false, Variation: null, Colors: [], Counts: [] };

    public static Slot Of(Placement place) => new Slot { Rows = place.Rows, Columns = place.Columns }.At(place.Anchor);

    public static Slot Of(FlippableObject item) => Of(item.Place) with { IsFlipped = item.IsFlipped };

    public static Slot OfShape(int shape) => new Slot().WithShape(shape);

    public Slot At(CellPosition anchor) => this with { Row = anchor.Row, Column = anchor.Column };

    public Slot WithShape(int? shape)
    {
        ObjectSize? size = shape is { } number ? ObjectSize.Shape(number) : null;
        return this with { Rows = size, Columns = size };
    }
}

/// <summary>A shape that a click on the grid can place.</summary>
/// <param name="Badge">Shown in the corner of its tile. A shape without one is offered as a line of text.</param>
public sealed record ShapeChoice(string Label, Slot Slot, string Badge = "");
