using Tundrelle.Engine.Ui;
using Tundrelle.Game.Events.Slots;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>Shows the time that is left of the run that the player is entering or playing.</summary>
public sealed class TournamentTimer : SlotTimerLabel
{
    protected override Countdown Countdown
        => LeagueManager.instance is { DoEntryCountStarted: true } manager ? manager.EntryCountdown : LeagueManager.instance.Running?.Timer.Countdown ?? default;
}

/// <summary>Makes its image show the badge of the player's league, or of a neighbouring one.</summary>
public sealed class ChangeLeagueIcon : Component
{
    /// <summary>1 for the league above, -1 for the one below. The badge hides itself when there is none.</summary>
    public int step { get; set; }

    public void changeLeagueImage()
    {
        var own = LeagueManager.instance.CurrentLeagueType;
        Get<Image>()!.PictureName = own.Moved(step).Picture();
        if (step != 0 && own.Moved(step) == own)
            Object.Active = false;
    }

    protected override void OnEnable() => changeLeagueImage();
}
