using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Places rockets or worms: lines of two or three cells.</summary>
/// <param name="name">The last word of each shape's label.</param>
public abstract class BuriedWindow(string name) : PlacementWindow
{
    private static readonly string[] s_shapes = ["3 x 3", "2 x 2", "Rotated 3 x 3", "Rotated 2 x 2"];

    protected override IReadOnlyList<ShapeChoice> Shapes { get; } =
        [.. s_shapes.Select((shape, i) => new ShapeChoice($"shape {i + 1} - {shape} {name}", Slot.OfShape(i + 1)))];

    protected override Footprint FootprintOf(Placement place)
    {
        var (rows, columns) = Buried.SizeOf(place);
        return Footprint.Rectangle(place.Anchor, rows, columns);
    }
}
