using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

// The controls: the switch, the shapes to choose from and the table of slots.
public abstract partial class PlacementWindow
{
    private const string TableId = "Place";
    private const float NumberWidth = 36;

    /// <summary>The columns that <see cref="DrawValues"/> fills.</summary>
    protected virtual IEnumerable<string> Headers => ["Shape"];

    protected override void Draw(Gui gui)
    {
        gui.Row(() =>
        {
            if (HasSwitch && gui.Toggle(Kind, IsOn, IconOf(Shapes[0].Slot)))
                Switch(!IsOn);
            if (!IsOn)
                return;
            DrawOptions(gui);
            gui.Text($"{Slots.Count(static slot => !slot.IsBlank)} of {Slots.Count} places used", Tone.Faint);
        });
        if (!IsOn)
            return;
        if (Shapes.Count > 1)
            gui.Scope("Shapes", () => gui.Row(() => DrawShapes(gui)));
        int shown = Math.Min(Slots.Count, Slots.ToList().FindLastIndex(static slot => !slot.IsBlank) + 2);
        gui.Table(TableId, [TableId, "Row", "Col", .. Headers, ""], Enumerable.Range(0, shown), static index => $"{index + 1}", index => DrawSlot(gui, index));
        DrawBelow(gui);
        Powers?.Draw(gui);
    }

    /// <summary>Controls beside the switch.</summary>
    protected virtual void DrawOptions(Gui gui) { }

    protected virtual void DrawBelow(Gui gui) { }

    /// <summary>The cells of a slot's line after its anchor.</summary>
    protected virtual void DrawValues(Gui gui, int index)
    {
        var slot = Slots[index];
        var shape = Unused(1, Shapes[^1].Slot.Shape!.Value);
        // A loaded rectangle has no shape number; its size shows until a number is typed over it.
        var syntax = new Syntax<Slot>(
            static some => some is { Rows: { IsShape: false } rows } ? $"{rows}x{some.Columns}" : $"{some.Shape}", text => slot.WithShape(shape.Parse(text)));
        Field(gui, "#Shape", slot, syntax, (Slot changed) => Set(index, changed), maxLength: 2, NumberWidth);
    }

    protected void DrawFlip(Gui gui, int index)
    {
        if (gui.Toggle("#Flip", Slots[index].IsFlipped))
            Set(index, Slots[index] with { IsFlipped = !Slots[index].IsFlipped });
    }

    /// <summary>A field of two digits that may be left empty.</summary>
    protected void NumberField(Gui gui, string label, int? value, int min, int max, Action<int?> set, string? fault = null)
        => Field(gui, label, value, Unused(min, max), set, maxLength: 2, NumberWidth, fault);

    /// <summary>The object alone, as the board shows it.</summary>
    protected Icon IconOf(Slot slot)
    {
        var alone = slot.At(default);
        return BoardIcons.Of($"{Kind} {slot.Rows} {slot.Columns} {slot.IsFlipped} {slot.Variation} {string.Join(',', slot.Colors)} {string.Join(',', slot.Counts)}", () =>
        {
            var area = FootprintOf(alone.Place!.Value);
            string row = string.Join(' ', Enumerable.Repeat(".", Math.Clamp(area.Columns, 1, GridEdits.LargestSide)));
            return With(LevelDocument.FromText(string.Join('\n', Enumerable.Repeat(row, Math.Clamp(area.Rows, 1, GridEdits.LargestSide)))), [alone]);
        });
    }

    /// <summary>The picture in a complete slot's line.</summary>
    protected virtual Icon PictureOf(Slot slot) => IconOf(slot);

    /// <summary>An empty field and -1 both mean that there is no value yet.</summary>
    private static Syntax<int?> Unused(int min, int max)
    {
        var number = Syntax.Optional(min, max);
        return number with { Parse = text => text.Trim() == "-1" ? null : number.Parse(text) };
    }

    private void DrawShapes(Gui gui)
    {
        foreach (var (index, (label, slot, badge)) in Shapes.Index())
        {
            if (badge.Length > 0 ? gui.Tile(label, badge, IconOf(slot), index == _chosenShape) : gui.Choice(label, index == _chosenShape, IconOf(slot)))
                _chosenShape = index;
        }
    }

    private void DrawSlot(Gui gui, int index)
    {
        const string outside = "outside the board";
        var slot = Slots[index];
        gui.Row(() =>
        {
            gui.Text($"{index + 1}");
            if (IsComplete(slot))
                gui.Picture(PictureOf(slot));
        });
        NumberField(gui, "#Row", slot.Row, 0, int.MaxValue, row => Set(index, slot with { Row = row }), slot.Row >= Level.Grid.Rows ? outside : null);
        NumberField(gui, "#Col", slot.Column, 0, int.MaxValue, column => Set(index, slot with { Column = column }), slot.Column >= Level.Grid.Columns ? outside : null);
        DrawValues(gui, index);
        if (!slot.IsBlank && gui.Button("Clear"))
            Clear(index);
    }

    private void ForgetTexts(int index) => Draft.Forget($"{Title}/{TableId}/{index + 1}/");
}
