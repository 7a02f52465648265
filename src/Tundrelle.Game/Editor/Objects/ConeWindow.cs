using Tundrelle.Game.Board.Elements.Cone;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Places the decorative cones.</summary>
public sealed class ConeWindow : PlacementWindow
{
    public override string Title => "Decorative";

    public override IEnumerable<string> OpenedFrom => [Titles.Objectives];

    public override int Order => 60;

    public override Icon Icon => IconOf(Shapes[0].Slot);

    public override IEnumerable<string> Elements => ["cone"];

    protected override string Noun => "Decorative";

    protected override int Capacity => 5;

    protected override IReadOnlyList<ShapeChoice> Shapes { get; } =
    [
        .. from shape in Enumerable.Range(1, ConeElement.Looks.Count)
           from variation in Enumerable.Range(1, ConeElement.Looks[shape - 1])
           select new ShapeChoice($"shape{shape}", Slot.OfShape(shape) with { Variation = ObjectSize.Shape(variation) }, $"V_ID {variation}"),
    ];

    protected override IEnumerable<string> Headers => ["Shape", "ID"];

    protected override IEnumerable<Slot> Read(BoardObjects objects) => objects.Cones.Select(static cone => Slot.Of(cone.Place) with { Variation = cone.Variation });

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots)
        => objects with { Cones = [.. slots.Select(static slot => new Cone(slot.Place!.Value, slot.Variation!.Value))] };

    protected override Footprint FootprintOf(Placement place) => ConeElement.FootprintOf(place);

    protected override bool IsComplete(Slot slot) => base.IsComplete(slot) && slot.Variation is not null;

    protected override string? FaultOf(Slot slot, LevelGrid grid)
    {
        int looks = ConeElement.Looks.ElementAtOrDefault(slot.Shape - 1 ?? -1);
        return looks > 0 && slot.Variation?.Number > looks && !WasLoaded(slot, static some => (some.Rows, some.Variation))
            ? $"shape {slot.Shape} has {looks} variations"
            : null;
    }

    protected override void DrawValues(Gui gui, int index)
    {
        base.DrawValues(gui, index);
        var slot = Slots[index];
        NumberField(gui, "#ID", slot.Variation?.Number, 1, ConeElement.Looks.Max(),
            id => Set(index, slot with { Variation = id is { } number ? ObjectSize.Shape(number) : null }), FaultOf(slot, Level.Grid));
    }

    protected override void DrawBelow(Gui gui)
    {
        gui.Text("(Shape 1=4Sc, 2=3Sc, 3=2Sc, 4=1Sc)", Tone.Faint);
        gui.Text("(ID 1=1st, 2=2nd, 3=3rd, 4=4th Variation)", Tone.Faint);
        if (Slots[0] is { Rows: not null, Variation: not null } first)
            gui.Picture(IconOf(first), side: 96);
    }
}
