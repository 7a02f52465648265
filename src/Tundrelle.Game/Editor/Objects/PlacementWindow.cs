using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>
/// The list of one kind of object that covers several cells. The document holds the complete slots of a list that is switched on;
/// the draft keeps all slots, so that half-filled ones and those of a list that is switched off stay as they were typed.
/// </summary>
public abstract partial class PlacementWindow : EditorWindow
{
    private static readonly Tint s_shade = new(1, 0.85f, 0.2f, 0.18f);

    private int _chosenShape;
    private (LevelDocument? Level, int Revision, SlotList? List) _listed;

    /// <param name="Written">The slots last written to the document. The kept list is discarded when the document's differ.</param>
    private sealed record SlotList(bool IsOn, IReadOnlyList<Slot> Slots, IReadOnlyList<Slot> Written);

    public override string Hint => IsOn
        ? "Choose a shape and click the cell of its upper left corner. A second click removes it."
        : $"Switch on \"{Kind}\" to place any.";

    /// <summary>The label of the list's switch.</summary>
    protected virtual string Kind => Title;

    /// <summary>Where the draft keeps the slots.</summary>
    protected virtual string Key => $"{Title}/Slots";

    /// <summary>What a problem calls one object.</summary>
    protected abstract string Noun { get; }

    /// <summary>A loaded level may hold more.</summary>
    protected virtual int Capacity => 15;

    protected virtual bool HasSwitch => true;

    /// <summary>The board gives a cell to one such object only.</summary>
    protected virtual bool ClaimsCells => true;

    /// <summary>The objective without which the game ignores these objects.</summary>
    protected virtual Objective? Goal => null;

    protected abstract IReadOnlyList<ShapeChoice> Shapes { get; }

    /// <summary>The powers that these objects give, if any.</summary>
    protected virtual WeightedList? Powers => null;

    protected IReadOnlyList<Slot> Slots => ListOf(Level).Slots;

    private bool IsOn => !HasSwitch || ListOf(Level).IsOn;

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        var list = ListOf(level);
        foreach (var (index, slot) in list.Slots.Index())
        {
            if (!list.IsOn || slot.IsBlank)
                continue;
            if (ProblemOf(slot, level) is { } problem)
                yield return problem with { Text = $"{Noun} {index + 1}: {problem.Text}." };
            if (ClaimsCells && FindOverlapped(index) is { } other)
                yield return new(Severity.Warning, $"{Noun} {index + 1}: it overlaps {other}.");
        }
        foreach (var problem in Powers?.Problems(level) ?? [])
            yield return problem with { Text = $"{Noun}, {problem.Text}" };
    }

    public override LevelDocument LeaveOut(LevelDocument level) => Powers?.LeaveOut(level) ?? level;

    public override void Press(CellPosition cell)
    {
        if (!IsOn)
            return;
        int hit = Slots.ToList().FindLastIndex(slot => slot.Place?.Anchor == cell || CellsOf(slot).Contains(cell));
        if (hit >= 0)
            Clear(hit);
        else if (Slots.ToList().FindIndex(static slot => slot.IsBlank) is >= 0 and var free)
            Place(free, Shapes[_chosenShape].Slot.At(cell));
    }

    public override void Mark(GridMarks marks)
    {
        foreach (var (index, slot) in Slots.Index().Where(_ => IsOn))
        {
            CellPosition[] cells = [.. CellsOf(slot)];
            foreach (var cell in cells)
                marks.Shade(cell, s_shade);
            if (cells.Length > 0)
                marks.Number(cells[0], index + 1);
        }
    }

    protected abstract IEnumerable<Slot> Read(BoardObjects objects);

    /// <param name="slots">Each has its <see cref="Slot.Place"/>.</param>
    protected abstract BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots);

    /// <summary>The cells as the board lays them out.</summary>
    protected abstract Footprint FootprintOf(Placement place);

    protected virtual bool IsComplete(Slot slot) => slot.Place is not null;

    /// <summary>What forbids saving a complete slot whose anchor is on the board.</summary>
    protected virtual string? FaultOf(Slot slot, LevelGrid grid) => null;

    /// <summary>Why a slot that can be saved may not play as it is meant.</summary>
    protected virtual string? DoubtAbout(Slot slot, LevelDocument level) => null;

    /// <summary>Fills a blank slot after a click on the grid.</summary>
    protected virtual void Place(int index, Slot slot)
    {
        ForgetTexts(index);
        Set(index, slot);
    }

    protected WeightedList PowersOf(LevelValue<IReadOnlyList<WeightedId>> value)
        => new(this, "Power Probablity", ListRows.Powers, value) { IsNeeded = level => Read(level.Objects).Any(), NeededBy = Noun.ToLowerInvariant() };

    protected void Switch(bool isOn) => Store(isOn, Slots);

    protected void Set(int index, Slot slot) => Store(isOn: true, [.. Slots.Select((old, i) => i == index ? slot : old)]);

    /// <summary>Whether the loaded level has a slot with the same value of this part. Loaded levels may break the editor's rules.</summary>
    protected bool WasLoaded<T>(Slot slot, Func<Slot, T> part) => Read(Draft.Original.Objects).Any(loaded => Values.AreEqual(part(loaded), part(slot)));

    protected bool IsCut(Placement place, LevelGrid grid) => !FootprintOf(place).Positions().All(grid.Contains);

    private Problem? ProblemOf(Slot slot, LevelDocument level)
    {
        var grid = level.Grid;
        if (slot.Place is not { } place || !IsComplete(slot))
            return new(Severity.Warning, "it is half filled and is not saved");
        if (!grid.Contains(place.Anchor))
            return new(Severity.Error, $"row {slot.Row}, column {slot.Column} is outside the board");
        if (FaultOf(slot, grid) is { } fault)
            return new(Severity.Error, fault);
        string? doubt = IsCut(place, grid) ? "it is cut off at the edge of the board" : DoubtAbout(slot, level);
        return doubt is null ? null : new(Severity.Warning, doubt);
    }

    /// <summary>The first object on a cell of this one, among those before it: each pair is reported once.</summary>
    private string? FindOverlapped(int index)
    {
        var cells = CellsOf(Slots[index]).ToHashSet();
        // The two bosses' windows show the same rockets.
        var before = from window in Editor.Windows.OfType<PlacementWindow>().Where(static window => window.ClaimsCells).DistinctBy(static window => window.Key)
                     from slot in window.Slots.Index()
                     select (window, slot.Index, slot.Item);
        return (from other in before.TakeWhile(other => other.window.Key != Key || other.Index != index)
                where other.window.IsOn && other.window.IsComplete(other.Item) && other.window.CellsOf(other.Item).Any(cells.Contains)
                select $"{other.window.Noun.ToLowerInvariant()} {other.Index + 1}").FirstOrDefault();
    }

    private IEnumerable<CellPosition> CellsOf(Slot slot) => slot.Place is { } place ? FootprintOf(place).On(Level.Grid).Positions() : [];

    /// <summary>Asked for many times in a frame, but worked out only after an edit.</summary>
    private SlotList ListOf(LevelDocument level)
    {
        if (_listed.List is null || _listed.Revision != Draft.Revision || !ReferenceEquals(_listed.Level, level))
            _listed = (level, Draft.Revision, FindList(level));
        return _listed.List!;
    }

    private SlotList FindList(LevelDocument level)
    {
        Slot[] placed = [.. Read(level.Objects)];
        if (Draft.Kept<SlotList?>(Key, null) is { } kept && Values.AreEqual(kept.Written, placed))
            return kept;
        bool isOn = placed.Length > 0 && (Goal is not { } objective || level.Objectives.Has(objective));
        return new(isOn, [.. placed, .. Enumerable.Repeat(new Slot(), Math.Max(0, Capacity - placed.Length))], placed);
    }

    private void Clear(int index)
    {
        ForgetTexts(index);
        Set(index, new Slot());
    }

    private void Store(bool isOn, IReadOnlyList<Slot> slots)
    {
        Draft.Set(level => With(level, [.. slots.Where(slot => isOn && IsComplete(slot))]));
        Draft.Keep(Key, new SlotList(isOn, slots, [.. Read(Level.Objects)]));
    }

    private LevelDocument With(LevelDocument level, Slot[] slots)
    {
        var goals = level.Objectives;
        if (Goal is { } objective)
            goals = slots.Length > 0 ? goals.Adding(objective) : goals with { Set = goals.Set.Except([objective]).ToHashSet() };
        return level with { Objects = Write(level.Objects, slots), Objectives = goals };
    }
}
