using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui;

/// <summary>Shows the time that an offer, a sale or an event has left.</summary>
public abstract class TimerLabel : Component, IEveryTick
{
    private TimeSpan? _shown;

    public Label txtTimer { get; set; } = null!;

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

    protected virtual void Show(TimeSpan left) => txtTimer.Text = ClockText.Of(left);
}
