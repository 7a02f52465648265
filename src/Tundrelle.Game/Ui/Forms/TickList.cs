using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Game.Ui.Forms;

/// <summary>A scrolling list whose rows are toggles, with one more toggle for all of them. Every row starts ticked.</summary>
public sealed class TickList : Component
{
    private bool[] _ticks = [];

    public LongList Rows { get; set; } = null!;

    public Toggle ToggleSelectAll { get; set; } = null!;

    /// <summary>The items of the ticked rows.</summary>
    /// <param name="items">One for each row.</param>
    public List<T> TickedOf<T>(IEnumerable<T> items) => [.. items.Zip(_ticks).Where(static row => row.Second).Select(static row => row.First)];

    /// <summary>Replaces all rows.</summary>
    public void Show<T>(IReadOnlyList<T> items, Action<SceneObject, T> fill)
    {
        _ticks = [.. Enumerable.Repeat(true, items.Count)];
        ToggleSelectAll.IsOn = true;
        Rows.Show(items.Count, (row, index) =>
        {
            row.Name = $"row_{index}";
            row.Get<Toggle>()!.IsOn = _ticks[index];
            fill(row, items[index]);
        });
    }

    [Bound]
    public void OnFriendSelectStateChanged(Toggle row)
    {
        _ticks[Rows.IndexOf(row.Object)] = row.IsOn;
        ToggleSelectAll.IsOn = _ticks.All(static tick => tick);
        GameUIController.instance.PlayButtonTapSound(ButtonTypes.None);
    }

    [Bound]
    public void OnSelectAllButtonPressed(bool state)
    {
        Array.Fill(_ticks, state);
        Rows.Refill();
        GameUIController.instance.PlayButtonTapSound(ButtonTypes.None);
    }
}
