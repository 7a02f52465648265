using System.Text.RegularExpressions;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.Outside;

/// <summary>A countdown of the outside tournament: days and hours, and on the last day hours, minutes and seconds.</summary>
public abstract class GameOnTimer : TimerLabel
{
    /// <summary>The optional caption "Ends in".</summary>
    public SceneObject? EndsIn { get; set; }

    /// <summary>The optional caption "Starts in".</summary>
    public SceneObject? StartsIn { get; set; }

    protected override void Show(TimeSpan left) => txtTimer.Text = left.Days == 0
        ? ClockText.Of(left)
        : LocaleManager.instance.GetFormattedTextFromID("txt_daysAndHours", [new("###", $"{left.Days:00}"), new("##", $"{left.Hours:00}")]);
}

/// <summary>The time until the running tournament ends, then "Finished". On the last day it names the units and begins with the first that is left.</summary>
public sealed partial class GameOnTournamentTimer : GameOnTimer
{
    protected override TimeSpan Left => new Countdown(GameOnController.Instance.EndTime).Shown;

    protected override void Show(TimeSpan left)
    {
        StartsIn?.Active = false;
        EndsIn?.Active = left > TimeSpan.Zero;
        if (left.Days > 0)
            base.Show(left);
        else if (left > TimeSpan.Zero)
            txtTimer.Text = LeadingZeros().Replace($"{left.Hours:00}h:{left.Minutes:00}m:{left.Seconds:00}s", "");
        else
            txtTimer.Text = LocaleManager.instance.GetTextFromID("txtfinished");
    }

    [GeneratedRegex("^(00[hm]:)+")]
    private static partial Regex LeadingZeros();
}

/// <summary>The time until the next tournament starts. Without one it leaves its label alone.</summary>
public sealed class GameOnUpcomingTournamentTimer : GameOnTimer
{
    private bool _hasCounted;

    protected override TimeSpan Left => new Countdown(GameOnController.Instance.StartTime).Shown;

    protected override void Show(TimeSpan left)
    {
        bool isAhead = left > TimeSpan.Zero;
        _hasCounted |= isAhead;
        if (!_hasCounted && !GameOnController.Instance.isTournamentUpcoming)
            return;
        StartsIn?.Active = isAhead;
        EndsIn?.Active = !isAhead;
        base.Show(left);
    }
}
