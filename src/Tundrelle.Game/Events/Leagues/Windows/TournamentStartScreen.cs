using Tundrelle.Engine.Binding;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>Announces a joined tournament of either kind. A player without a name is asked for one next.</summary>
public sealed class TournamentStartScreen : LeagueWindow, IWindowClosed
{
    [Bound]
    public void OnhelpButtonPressed() => Answer(static () => LeaguePopups.DisplayLeagueInfoPopup(hidesTimer: false));

    public void OnWindowClosed() => LeaguePopups.QueueLeaderboard();

    protected override void OnFirstFrame()
    {
        Report(ScreenName.blast_tournament_start, ScreenName.star_tournament_start);
        World.Preferences.SetInt(LeagueManager.StartSeenKey, 1);
        Object.PlaySound("leagueFanfare");
        if (StarTournamentSetName.HasName)
            LeaguePopups.DisplayFirstlaunchLeagueEntry();
        else
            LeaguePopups.QueueNameEntry();
    }
}
