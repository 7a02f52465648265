using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui;

/// <summary>Shows the time that an offer, a sale or an event has left.</summary>
public abstract class TimerLabel : TimeLeft
{
    public Label txtTimer { get; set; } = null!;

    protected override void Show(TimeSpan left) => txtTimer.Text = ClockText.Of(left);
}
