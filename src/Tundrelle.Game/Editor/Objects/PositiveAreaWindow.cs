using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Marks out the positive areas and sets the powers that they give.</summary>
public sealed class PositiveAreaWindow : PlacementWindow
{
    /// <summary>The area that is being dragged out, and its first corner.</summary>
    private (int Index, CellPosition Corner)? _stretched;

    public override string Title => "PositiveArea";

    public override IEnumerable<string> OpenedFrom => [Titles.Extras];

    public override int Order => 70;

    public override Icon Icon => IconOf(new() { Rows = new(2), Columns = new(2) });

    public override string Hint => "Drag on the board to mark an area; a click removes it.";

    public override IEnumerable<string> Elements => ["posArea", "PosArea"];

    protected override string Noun => "Positive area";

    protected override bool HasSwitch => false;

    protected override bool ClaimsCells => false;

    protected override IReadOnlyList<ShapeChoice> Shapes { get; } = [new("One cell", new() { Rows = new(1), Columns = new(1) })];

    protected override IEnumerable<string> Headers => ["width", "height"];

    protected override WeightedList Powers => field ??= PowersOf(
        LevelValue.Prizes.Then(static prizes => prizes.PositiveArea, static (prizes, powers) => prizes with { PositiveArea = powers }));

    public override void Press(CellPosition cell)
    {
        _stretched = null;
        base.Press(cell);
    }

    public override void Drag(CellPosition cell)
    {
        if (_stretched is not var (index, corner) || !Level.Grid.Contains(cell))
            return;
        Set(index, Slot.Of(new Placement(
            new(Math.Min(cell.Row, corner.Row), Math.Min(cell.Column, corner.Column)),
            new(Math.Abs(cell.Row - corner.Row) + 1), new(Math.Abs(cell.Column - corner.Column) + 1))));
    }

    protected override void Place(int index, Slot slot)
    {
        base.Place(index, slot);
        _stretched = (index, slot.Place!.Value.Anchor);
    }

    protected override IEnumerable<Slot> Read(BoardObjects objects) => objects.PositiveAreas.Select(Slot.Of);

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots)
        => objects with { PositiveAreas = [.. slots.Select(static slot => slot.Place!.Value)] };

    protected override Footprint FootprintOf(Placement place) => Footprint.Rectangle(place);

    protected override string? FaultOf(Slot slot, LevelGrid grid) => IsCut(slot.Place!.Value, grid) ? "it reaches beyond the board" : null;

    protected override void DrawOptions(Gui gui)
    {
        if (!gui.Button("Reset", ButtonLook.Danger))
            return;
        Draft.Forget($"{Title}/");
        Draft.Set(level => Powers.Value.Clear(level with { Objects = Write(level.Objects, []) }));
    }

    protected override void DrawValues(Gui gui, int index)
    {
        var slot = Slots[index];
        Side("#width", slot.Column, slot.Columns, Level.Grid.Columns, size => slot with { Columns = size });
        Side("#height", slot.Row, slot.Rows, Level.Grid.Rows, size => slot with { Rows = size });

        void Side(string label, int? first, ObjectSize? size, int room, Func<ObjectSize?, Slot> resize) => NumberField(
            gui, label, size?.Number, 1, int.MaxValue, cells => Set(index, resize(cells is { } number ? new(number) : null)),
            first + size?.Number > room ? "the area reaches beyond the board" : null);
    }
}
