using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>A tournament of either kind has ended without a prize. Opening it settles the run.</summary>
public sealed class TournamentClosedScreen : LeagueWindow, IWindowClosed
{
    public Label text_Content { get; set; } = null!;

    public void OnWindowClosed() => LeaguePopups.DisplayLeagueStatusChangeScreen();

    protected override void OnFirstFrame()
    {
        Report(ScreenName.blast_tournament_closed, ScreenName.star_tournament_closed);
        text_Content.setTextWithID("txt_tournament_closed_msg", new TextFormation("###", SlotTournament.RewardRanks));
        Manager.Running?.SetClaimForOthers();
    }
}
