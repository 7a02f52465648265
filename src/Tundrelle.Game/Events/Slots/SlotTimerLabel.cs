using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Slots;

/// <summary>Makes its label show the time left in a run, and "Finished" after it.</summary>
public abstract class SlotTimerLabel : TimeLeft
{
    protected abstract Countdown Countdown { get; }

    protected override TimeSpan Left => Countdown.Shown;

    protected override void Show(TimeSpan left)
        => Get<Label>()!.Text = left > TimeSpan.Zero ? ClockText.Of(left) : LocaleManager.instance.GetTextFromID("txtfinished");
}
