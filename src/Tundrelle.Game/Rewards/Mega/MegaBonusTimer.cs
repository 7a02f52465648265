using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Rewards.Mega;

/// <summary>Shows the time to the next milestone: in days, or as a clock on the last day. Hides the label's parent while there is none.</summary>
public sealed class MegaBonusTimer : Component, IEveryTick
{
    /// <summary>The second of the clock at the last update.</summary>
    private long? _shownAt;

    public Label? txt { get; set; }

    public void Tick()
    {
        var bonus = MegaBonusManager.instance;
        if (_shownAt == bonus.GetCurrentTimeStamp())
            return;
        _shownAt = bonus.GetCurrentTimeStamp();
        var left = TimeSpan.FromSeconds(bonus.TimeDiffernce());
        txt!.Object.Parent!.Active = left > TimeSpan.Zero;
        if (left.TotalDays > 1)
            txt.setTextWithID(Math.Round(left.TotalDays) == 1 ? "txt_oneDay" : "txt_days", new TextFormation("###", (int)Math.Round(left.TotalDays)));
        else if (left > TimeSpan.Zero)
            txt.setTextWithID("txt_rewardAmount", new TextFormation("###", ClockText.Of(left)));
    }

    protected override void OnEnable()
    {
        _shownAt = null;
        Tick();
    }
}
