using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Bird;

/// <summary>One bird under glass.</summary>
public sealed class Bird(FlippableObject placed)
    : LargeObject(placed.Place.Rows.IsShape ? FootprintOf(placed.Place.Rows.Number, placed.Place.Anchor) : Footprint.Rectangle(placed.Place))
{
    private static readonly string[] s_shapes =
    [
        "XX/XX", ".X./XXX/.X.", "..X../.XXX./XXXXX", "XXX", "X/X/X", "XXX/XXX", "XX/XX/XX", ".X/XX/XX/.X", "..X../XXXXX/..X../..X../..X..",
        "X..X/XXXX", "X./XX", ".X/XX", ".XX./XXXX/.XX./XXXX/.XX.", "XXXXX/XXXXX/XXXXX/.XXX.", ".X./.X./XXX/.X.", ".X/XX", "X./XX",
        "X./XX/XX/X.", "X/X",
    ];

    public static int Shapes => s_shapes.Length;

    /// <summary>The number of its picture. A plain rectangle shows the first.</summary>
    public int Shape { get; } = placed.Place.Rows.IsShape ? placed.Place.Rows.Number : 1;

    /// <summary>A picture whose mirror image would not fit its cells is never mirrored.</summary>
    public bool IsFlipped => placed.IsFlipped && Shape is not (8 or 11 or 12 or 16 or 17 or 18);

    /// <summary>How many of its cells are still under glass.</summary>
    public int Panes { get; set; }

    public override bool IsReady => Panes == 0;

    /// <summary>An unknown shape has no cells.</summary>
    public static Footprint FootprintOf(int shape, CellPosition anchor) => new(anchor, s_shapes.ElementAtOrDefault(shape - 1) ?? "");
}
