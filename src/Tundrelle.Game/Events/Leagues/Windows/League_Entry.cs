using Tundrelle.Engine.Text;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>States the goal of the entry phase.</summary>
public sealed class League_Entry : LeagueWindow
{
    public Label txt_message { get; set; } = null!;

    public Label txt_progress { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        World.Preferences.SetInt(LeagueManager.EntrySeenKey, 1);
        var (have, goal) = Manager.EntryProgress;
        txt_message.setTextWithID(IsBlast ? "title_BlastleagueMsg" : "title_StarleagueMsg", new TextFormation("###", goal));
        txt_progress.Text = $"{have}/{goal}";
        Report(ScreenName.blast_tournament_entryscreen, ScreenName.star_tournament_entryscreen);
    }
}

/// <summary>The entry phase has ended without the entry score. Closing the window forgets the run.</summary>
public sealed class League_EntryClose : LeagueWindow, IWindowClosed
{
    public void OnWindowClosed()
    {
        if (Manager.doShowEntryCloseScreen)
            Manager.ResetCurrentTournamentDetails();
    }
}
