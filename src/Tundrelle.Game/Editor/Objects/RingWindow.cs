using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Places ice cakes or big bombs, each with the colours and counts of its bombs.</summary>
/// <param name="bombs">How many bombs each shape carries.</param>
public abstract class RingWindow(params int[] bombs) : PlacementWindow
{
    private const int UsualCount = 3;
    private const int LongestList = 50;
    private const float ListWidth = 124;

    private static readonly Syntax<IReadOnlyList<int>> s_colors = Syntax.Numbers("", 1, Candy.Colors);
    private static readonly Syntax<IReadOnlyList<int>> s_counts = Syntax.Numbers("");

    public override IEnumerable<string> OpenedFrom => [Titles.Objectives];

    protected override int Capacity => 7;

    protected override IReadOnlyList<ShapeChoice> Shapes { get; } =
        [.. bombs.Select(static (count, i) => new ShapeChoice($"shape {i + 1} - {count} bombs", Filled(Slot.OfShape(i + 1), count, [])))];

    protected override IEnumerable<string> Headers
        => ["Shape", $"Colors, e.g. {s_colors.Format(Shapes[0].Slot.Colors)}", $"Counts, e.g. {s_counts.Format(Shapes[0].Slot.Counts)}"];

    protected static IEnumerable<Slot> SlotsOf(IEnumerable<Ring> rings) => rings.Select(static ring => Slot.Of(ring.Place) with
    {
        Colors = [.. ring.Pieces.Select(static piece => piece.Color)],
        Counts = [.. ring.Pieces.Select(static piece => piece.Count)],
    });

    protected static Ring[] RingsOf(IEnumerable<Slot> slots)
        => [.. slots.Select(static slot => new Ring(slot.Place!.Value, [.. slot.Colors.Zip(slot.Counts, static (color, count) => new RingPiece(color, count))]))];

    protected override Footprint FootprintOf(Placement place) => RingElement.FootprintOf(place);

    protected override string? FaultOf(Slot slot, LevelGrid grid) => FaultOf(slot, slot.Colors, "colours") ?? FaultOf(slot, slot.Counts, "counts");

    protected override string? DoubtAbout(Slot slot, LevelDocument level) => slot.Colors.Except(ColorPlan.CertainIn(level)).ToArray() is [_, ..] absent
        ? $"a game may lack its colours {s_colors.Format(absent)}; choose the level's colours under ByMove"
        : null;

    /// <summary>A new one asks for colours that are sure to come, if there are any.</summary>
    protected override void Place(int index, Slot slot) => base.Place(index, Filled(slot, slot.Colors.Count, ColorPlan.CertainIn(Level)));

    protected override Icon PictureOf(Slot slot) => IconOf(Shapes[slot.Shape == 1 ? 0 : 1].Slot);

    protected override void DrawValues(Gui gui, int index)
    {
        base.DrawValues(gui, index);
        var slot = Slots[index];
        Field(gui, "#Colors", slot.Colors, s_colors, colors => Set(index, slot with { Colors = colors }), LongestList, ListWidth, FaultOf(slot, slot.Colors, "colours"));
        Field(gui, "#Counts", slot.Counts, s_counts, counts => Set(index, slot with { Counts = counts }), LongestList, ListWidth, FaultOf(slot, slot.Counts, "counts"));
    }

    protected override void DrawBelow(Gui gui) => gui.Row(() =>
    {
        gui.Text("Colors:", Tone.Faint);
        foreach (int color in Enumerable.Range(1, Candy.Colors))
        {
            gui.Picture(BoardIcons.Candy(color));
            gui.Text($"{color}  ");
        }
    });

    /// <param name="colors">Taken in turn; without any, all colours are.</param>
    private static Slot Filled(Slot slot, int bombs, int[] colors) => slot with
    {
        Colors = [.. Enumerable.Range(0, bombs).Select(bomb => colors is [] ? bomb % Candy.Colors + 1 : colors[bomb % colors.Length])],
        Counts = [.. Enumerable.Repeat(UsualCount, bombs)],
    };

    private string? FaultOf(Slot slot, IReadOnlyList<int> list, string items)
    {
        int needed = bombs[slot.Shape == 1 ? 0 : 1];
        bool isAsLoaded = slot.Colors.Count == slot.Counts.Count && WasLoaded(slot, static some => (some.Rows, some.Colors.Count));
        return slot.Rows is null || list.Count == needed || isAsLoaded ? null : $"its shape needs {needed} {items}, not {list.Count}";
    }
}
