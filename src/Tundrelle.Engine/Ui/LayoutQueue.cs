namespace Tundrelle.Engine.Ui;

/// <summary>Something that arranges boxes: a row, a column, a grid or a size fitter.</summary>
internal interface ILayout
{
    void Arrange();
}

/// <summary>
/// Layouts whose content has changed. They are arranged at the end of the step; layouts invalidated by that follow in further
/// rounds, up to a limit.
/// </summary>
internal sealed class LayoutQueue
{
    private const int MostRounds = 8;

    private List<ILayout> _changed = [];
    private List<ILayout> _arranging = [];

    public bool IsQuiet => _changed.Count == 0;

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
