using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Slots;

/// <summary>Makes its label show the time that is left of a run, and "Finished" after it.</summary>
public abstract class SlotTimerLabel : Component, IEveryTick
{
    private TimeSpan? _shown;

    protected abstract Countdown Countdown { get; }

    public void Tick()
    {
        var left = Countdown.Shown;
        if (left == _shown)
            return;
        _shown = left;
        Get<Label>()!.Text = left > TimeSpan.Zero ? ClockText.Of(left) : LocaleManager.instance.GetTextFromID("txtfinished");
    }

    protected override void OnEnable()
    {
        _shown = null;
        Tick();
    }
}
