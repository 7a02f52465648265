using System.Globalization;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Lists;

/// <summary>What the percentages of a list must add up to. An empty one counts as -1.</summary>
public enum SumRule
{
    Hundred,

    /// <summary>100, or anything while a percentage is empty: the empty ones share the rest.</summary>
    HundredOrOpen,
    Any,
}

/// <summary>
/// A list of chances: a switch, a picture and a percentage for each kind, and their sum. A list that is still as loaded is saved unchanged;
/// any other is left out when the level has no use for it or its sum is wrong.
/// </summary>
public class WeightedList<T>(
    EditorWindow window, string name, IReadOnlyList<ListRow> rows, LevelValue<IReadOnlyList<T>> value, Func<T, WeightedId> chanceOf,
    Func<T, float, T> withPercent, Func<int, T> fresh)
    : KindList<T>(window, name, rows, value, item => chanceOf(item).Id, fresh)
{
    private static readonly Syntax<float> s_percent = new(
        static percent => percent == WeightedId.Unset ? "" : Format(percent),
        static text => Syntax.Number(WeightedId.Unset, 999, whenEmpty: WeightedId.Unset).Parse(text));

    /// <summary>Whether a level holds something that draws from the list.</summary>
    public Func<LevelDocument, bool> IsNeeded { get; init; } = static _ => true;

    /// <summary>That thing, as in "the level has no candy bag".</summary>
    public string NeededBy { get; init; } = "use for it";

    /// <summary>A list with nothing chosen raises no warning.</summary>
    public bool MayBeEmpty { get; init; }

    public SumRule Sum { get; init; } = SumRule.Hundred;

    /// <summary>A further cell after the percentage of each item that is on; it draws exactly one control or row.</summary>
    public (string Header, Action<Gui, T> Draw)? Extra { get; init; }

    /// <param name="height">Of a long list, as in <see cref="Gui.Scroll"/>.</param>
    public void Draw(Gui gui, float height = 0)
    {
        gui.Row(() =>
        {
            DrawSwitch(gui);
            DrawSum(gui);
        });
        DrawRows(gui, height);
    }

    public void DrawSum(Gui gui)
    {
        if (IsOn && Items.Count > 0)
            gui.Text($"Total {TotalOf(Items)}", AddsUp(Items) ? Tone.Good : Tone.Warning);
        if (IsOn && !IsNeeded(Window.Level))
            gui.Text($"The level has no {NeededBy}.", Tone.Faint);
    }

    public void DrawRows(Gui gui, float height = 0) => DrawRows(gui, Extra is { } extra ? ["Prob", extra.Header] : ["Prob"], (row, item) =>
    {
        Window.Field(gui, "#Prob", chanceOf(item).Percent, s_percent, percent => Change(row.Id, old => withPercent(old, percent)), maxLength: 3, width: 44);
        Extra?.Draw(gui, item);
    }, height);

    public IEnumerable<Problem> Problems(LevelDocument level) => Judge(level) is { } problem ? [problem] : [];

    public LevelDocument LeaveOut(LevelDocument level) => Judge(level) is null ? level : Value.Set(level, []);

    /// <summary>Whether the file holds the list as it was loaded, whatever its sum.</summary>
    public bool IsAsLoaded(LevelDocument level) => !Window.Draft.IsEdited(Value.Get) && (!IsNeeded(level) || IsNeeded(Window.Draft.Original));

    private static string Format(float percent) => percent.ToString("0.###", CultureInfo.InvariantCulture);

    /// <summary>Why the list is left out; null when it is saved.</summary>
    private Problem? Judge(LevelDocument level)
    {
        var (items, original) = (Value.Get(level), Window.Draft.Original);
        // If the loaded file lacked the list too, this is only a warning: a save loses nothing.
        if (items.Count == 0 && !MayBeEmpty && IsNeeded(level))
            return new(IsAsLoaded(level) ? Severity.Warning : Severity.Probability, $"{Name}: nothing is chosen, so the total is 0.");
        if (items.Count == 0 || IsAsLoaded(level))
            return null;

        // Other elements draw from some lists too, so one that was loaded without a known use may be edited.
        if (!IsNeeded(level) && (IsNeeded(original) || Value.Get(original).Count == 0))
            return new(Severity.Warning, $"{Name}: not saved, because the level has no {NeededBy}.");
        return AddsUp(items) ? null : new(Severity.Probability, $"{Name}: the total is {TotalOf(items)}, but must be 100.");
    }

    private bool AddsUp(IReadOnlyList<T> items)
        => Sum == SumRule.Any || Math.Abs(items.Sum(item => chanceOf(item).Percent) - 100) < 0.01f || Sum == SumRule.HundredOrOpen && items.Any(IsOpen);

    private bool IsOpen(T item) => chanceOf(item).Percent == WeightedId.Unset;

    private string TotalOf(IReadOnlyList<T> items)
        => Format(items.Sum(item => Math.Max(0, chanceOf(item).Percent))) + (items.Count(IsOpen) is > 0 and var open ? $" with {open} left empty" : "");
}

/// <summary>A weighted list whose items are nothing but kinds and their chances.</summary>
/// <param name="freshPercent">That of a kind which is switched on for the first time; empty unless given.</param>
public sealed class WeightedList(
    EditorWindow window, string name, IReadOnlyList<ListRow> rows, LevelValue<IReadOnlyList<WeightedId>> value, Func<int, float>? freshPercent = null)
    : WeightedList<WeightedId>(
        window, name, rows, value, static item => item, static (item, percent) => item with { Percent = percent },
        kind => new(kind, freshPercent?.Invoke(kind) ?? WeightedId.Unset));
