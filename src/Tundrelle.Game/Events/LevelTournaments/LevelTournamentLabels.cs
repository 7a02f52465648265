using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>Shows the time that the tournament has left.</summary>
public sealed class LevelTournament_TxtTimer : TimerLabel
{
    protected override TimeSpan Left => LevelTournamentTimer.instance.Left;
}

/// <summary>Shows the time until the repeat.</summary>
public sealed class LevelTournament_TxtTimer_Repeat : TimerLabel
{
    protected override TimeSpan Left => TournamentManager.TimeToRepeat;
}

/// <summary>Shows how many levels of the run are still to be won, the current one included.</summary>
public sealed class LevelTournamentTextSetter : Component, IEveryTick
{
    private int? _shown;

    public Label txtLevel { get; set; } = null!;

    public void Tick()
    {
        if (NowPlaying.Tournament is not { } run)
            return;
        int left = LevelTournamentManager.instance.IsWon ? 0 : run.Levels - LevelTournamentManager.CurrentLevelProgress + 1;
        if (left == _shown)
            return;
        _shown = left;
        txtLevel.setTextWithID(left switch { 0 => "txt_congratulations", 1 => "txtEvent_LevelLeft", _ => "txtEvent_LevelLeft_2" }, new TextFormation("###", left));
    }
}
