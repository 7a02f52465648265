using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Standings;

/// <summary>The plain winner's popup of a league tournament. Nothing in the game opens one.</summary>
public abstract class LeagueWinner : SlotWinner, IWindowClosed
{
    public void OnWindowClosed() => LeaguePopups.DisplayLeagueStatusChangeScreen();
}

/// <summary>The winner's popup of the blast league.</summary>
public sealed class Tournament_winner : LeagueWinner
{
    protected override LeagueController Controller => TournamentController.instance;
}

/// <summary>The winner's popup of the star league.</summary>
public sealed class StarTournament_winner : LeagueWinner
{
    protected override LeagueController Controller => StarTournamentController.instance;
}
