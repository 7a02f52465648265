using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;

namespace Tundrelle.Game.Editor.Lists;

/// <summary>
/// A list of a level, shown as one switch for each kind that it may hold. The document has the items that are on; the draft keeps
/// those that were switched off. Items of kinds without a row stay in the list.
/// </summary>
/// <param name="name">Unique within the window; it is the scope of the list's controls.</param>
/// <param name="fresh">The item of a kind that is switched on for the first time.</param>
public class KindList<T>(
    EditorWindow window, string name, IReadOnlyList<ListRow> rows, LevelValue<IReadOnlyList<T>> value, Func<T, int> kindOf, Func<int, T> fresh)
{
    /// <summary>More rows than these scroll, under a line that names the chosen ones.</summary>
    private const int MostRowsInSight = 8;

    /// <summary>The label of a switch for the whole list; null for a list that is always shown.</summary>
    public string? Switch { get; init; }

    /// <summary>Names a kind that has no row here; null for an unknown one.</summary>
    public Func<int, string?>? NameOfOther { get; init; }

    public string Name => name;

    public LevelValue<IReadOnlyList<T>> Value => value;

    public IReadOnlyList<T> Items => value.Get(window.Level);

    public bool IsOn => Switch is null || Items.Count > 0 || window.Draft.Kept($"{Key}/on", false);

    protected EditorWindow Window => window;

    private string Key => $"{window.Title}/{name}";

    /// <summary>Switches the whole list off, or on again with the items that it had.</summary>
    public void Toggle()
    {
        bool wasOn = IsOn;
        var items = wasOn ? [] : window.Draft.Kept<IReadOnlyList<T>>($"{Key}/off", []);
        window.Draft.Keep($"{Key}/off", wasOn ? Items : null);
        Replace(items, isOn: !wasOn);
    }

    /// <summary>Switches one kind off, or on again with the values that it had.</summary>
    public void Toggle(int kind)
    {
        T[] present = [.. Items.Where(item => kindOf(item) == kind)];
        if (present.Length > 0)
        {
            window.Draft.Keep($"{Key}/{kind}", present);
            Replace([.. Items.Where(item => kindOf(item) != kind)]);
            return;
        }
        int place = Items.TakeWhile(item => kindOf(item) < kind).Count();
        Replace([.. Items.Take(place), .. window.Draft.Kept<T[]>($"{Key}/{kind}", [fresh(kind)]), .. Items.Skip(place)]);
    }

    /// <summary>Changes the first item of a kind that is on.</summary>
    public void Change(int kind, Func<T, T> change)
    {
        int place = PlaceOf(kind);
        Replace([.. Items.Select((item, i) => i == place ? change(item) : item)]);
    }

    public void Replace(IReadOnlyList<T> items, bool isOn = true)
    {
        window.Draft.Keep($"{Key}/on", isOn);
        window.Draft.Set(level => value.Set(level, items));
    }

    /// <summary>Empties the list and forgets what was switched off.</summary>
    public void Reset()
    {
        window.Draft.Forget($"{Key}/");
        window.Draft.Set(level => value.Set(level, []));
    }

    /// <summary>The switch of the whole list, or its name if it has none.</summary>
    public void DrawSwitch(Gui gui)
    {
        if (Switch is null)
            gui.Heading(name);
        else if (gui.Toggle(Switch, IsOn))
            Toggle();
    }

    /// <param name="headers">Of the cells that <paramref name="fields"/> fills for an item that is on.</param>
    /// <param name="height">Of a long list, as in <see cref="Gui.Scroll"/>.</param>
    public void DrawRows(Gui gui, IReadOnlyList<string> headers, Action<ListRow, T> fields, float height = 0)
    {
        if (!IsOn)
            return;
        bool isLong = rows.Count > MostRowsInSight;
        if (isLong || Items.Any(item => RowOf(item) is null))
            gui.Text(Items.Count == 0 ? "Nothing is chosen." : $"Chosen: {string.Join(", ", Items.Select(NameOf))}", Tone.Faint);
        gui.Table(name, ["", .. headers, ""], rows, static row => row.Name, row =>
        {
            if (gui.Toggle(row.Label, PlaceOf(row.Id) >= 0, row.Icon?.Invoke()))
                Toggle(row.Id);
            if (PlaceOf(row.Id) is >= 0 and var place)
            {
                fields(row, Items[place]);
            }
            else
            {
                foreach (string _ in headers)
                    gui.Text("");
            }
            gui.Text(row.Note, Tone.Faint);
        }, isLong ? height : null);
    }

    public string NameOf(T item) => RowOf(item)?.Name ?? NameOfOther?.Invoke(kindOf(item)) ?? $"kind {kindOf(item)}";

    private ListRow? RowOf(T item) => rows.FirstOrDefault(row => row.Id == kindOf(item));

    private int PlaceOf(int kind)
    {
        var items = Items;
        int place = 0;
        while (place < items.Count && kindOf(items[place]) != kind)
            place++;
        return place < items.Count ? place : -1;
    }
}
