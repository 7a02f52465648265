namespace Tundrelle.Game.Ui;

/// <summary>Shows a time that runs down, and only when it has changed.</summary>
public abstract class TimeLeft : Component, IEveryTick
{
    private TimeSpan? _shown;

    /// <summary>In whole seconds.</summary>
    protected abstract TimeSpan Left { get; }

    public void Tick()
    {
        var left = Left;
        if (left == _shown)
            return;
        _shown = left;
        Show(left);
    }

    protected abstract void Show(TimeSpan left);
}
