namespace Tundrelle.Engine.Ui;

/// <summary>What arranges the boxes below it: a row, a column, a grid, or a box that fits its content.</summary>
internal interface ILayout
{
    void Arrange();
}

/// <summary>
/// Layouts whose content has changed. They are arranged at the end of the step; those that change one around them
/// are followed by it at once, as far as such a chain leads within reason.
/// </summary>
internal sealed class LayoutQueue
{
    private const int MostRounds = 8;

    private List<ILayout> _changed = [];
    private List<ILayout> _arranging = [];

    public void Add(ILayout layout)
    {
        if (!_changed.Contains(layout))
            _changed.Add(layout);
    }

    public void Run()
    {
        for (int round = 0; round < MostRounds && _changed.Count > 0; round++)
        {
            (_arranging, _changed) = (_changed, _arranging);
            foreach (var layout in _arranging)
                layout.Arrange();
            _arranging.Clear();
        }
    }
}
