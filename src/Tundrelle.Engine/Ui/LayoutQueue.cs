namespace Tundrelle.Engine.Ui;

/// <summary>What arranges the boxes below it: a row, a column, a grid, or a box that fits its content.</summary>
public interface ILayout
{
    void Arrange();
}

/// <summary>Layouts whose content has changed; they are arranged once, at the end of the step.</summary>
public sealed class LayoutQueue
{
    private List<ILayout> _changed = [];
    private List<ILayout> _arranging = [];

    public void Add(ILayout layout)
    {
        if (!_changed.Contains(layout))
            _changed.Add(layout);
    }

    internal void Run()
    {
        if (_changed.Count == 0)
            return;
        (_arranging, _changed) = (_changed, _arranging);
        foreach (var layout in _arranging)
            layout.Arrange();
        _arranging.Clear();
    }
}
