using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Standings;

/// <summary>
/// The player's slot of a league tournament, with the gift and the league that each rank leads to. It closes when the time runs
/// out, and after the end it leads on to the result.
/// </summary>
public abstract class LeagueLeaderboard : SlotLeaderboard, IWindowClosed
{
    private const string InfoWindow = "League_Intro";

    public Label headline { get; set; } = null!;

    public Label leagueName { get; set; } = null!;

    protected abstract ScreenName ScreenName { get; }

    private static LeagueManager Manager => LeagueManager.instance;

    [Bound]
    public void OnInfoButtonClick() => Answer(static () => LeaguePopups.DisplayLeagueInfoPopup(false));

    public void OnWindowClosed() => LeaguePopups.OnLeaderboardClosed(Controller);

    protected override void OnEnable()
    {
        base.OnEnable();
        FirebaseController.analytics.LogScreenName(ScreenName);
        LeaguePopups.OnLeaderboardShown();
        Controller.Timer.OnTournamentTimerUpdateEvent += CloseAtZero;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Controller.Timer.OnTournamentTimerUpdateEvent -= CloseAtZero;
    }

    protected override void OnFirstFrame()
    {
        leagueName.setTextWithID(Manager.CurrentLeagueType.NameId());
        if (UserProfile.instance?.isInternetAvailable() == false)
            board.ShowConnectionError();
        else
            base.OnFirstFrame();
    }

    protected override void OnListFailed()
    {
        if (!IsDestroyed && board.IsLoading)
            board.ShowConnectionError();
    }

    protected override void Fill(List<Standing> rows)
    {
        if (board.HasConnectionError)
            return;
        var league = Manager.CurrentLeagueType;
        if (league != LeagueType.Ruby)
            headline.setTextWithID("txt_TopUpgrade", new TextFormation("###", Manager.GetUpgradeRankValue(rows.Count)));
        else if (LocaleManager.instance.currentLocale?.languageLocale == "EN")
            headline.setTextWithID("txt_TopSameLeague", new TextFormation("###", Math.Min(rows.Count, Manager.GetDegradeRankValue(rows.Count) - 1)));
        else
            headline.Object.Active = false;
        board.Show(rows.Select(row =>
        {
            var next = league.Moved(Manager.GetMove(row.Rank, rows.Count));
            return row with { Emblem = next.Picture(), Move = next - league };
        }));
    }

    private void CloseAtZero(string time)
    {
        if (Controller.Timer.TournamentRemainingTime > 0)
            return;
        if (StackManager.instance.PeekScreen() is { Name: InfoWindow } info)
            StackManager.instance.Close(info);
        Close();
    }
}

/// <summary>The window "Tournament".</summary>
public sealed class TournamentScreen : LeagueLeaderboard
{
    protected override LeagueController Controller => TournamentController.instance;

    protected override ScreenName ScreenName => ScreenName.blast_tournament_leaderboard;
}

/// <summary>The window "StarTournament-1".</summary>
public sealed class StarTournamentScreen : LeagueLeaderboard
{
    protected override LeagueController Controller => StarTournamentController.instance;

    protected override ScreenName ScreenName => ScreenName.star_tournament_leaderboard;
}
