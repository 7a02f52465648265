using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>Shows the time until the next free wheel in the label of its object.</summary>
public sealed class Spin_TimerText : Component
{
    protected override void OnEnable() => Start(Spin_Timer.Cooldown.Run(UpdateSpinTimerText));

    private void UpdateSpinTimerText(TimeSpan left)
        => Get<Label>()?.setTextWithID("txtNextFreeSpin", new TextFormation("##:##:##", ClockText.Of(left)));
}
