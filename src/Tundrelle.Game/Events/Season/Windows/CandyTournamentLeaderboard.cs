using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Season.Windows;

/// <summary>The player's slot, filled once per opening. The player climbs from the rank that was shown last time.</summary>
public sealed class CandyTournamentLeaderboard : SlotLeaderboard, IWindowClosed
{
    private const float ThresholdSeconds = 15;

    protected override CandyTournamentController Controller => CandyTournamentController.instance;

    public void OnWindowClosed() => SeasonPopups.ShowCandyTournament_WinScreen(PopupPriority.League);

    protected override void OnEnable()
    {
        base.OnEnable();
        FirebaseController.analytics.LogScreenName(ScreenName.ghost_tournament_leaderboard);
        Controller.OnTournamentDataFetched += CloseUnlessRunning;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Controller.OnTournamentDataFetched -= CloseUnlessRunning;
    }

    protected override void OnFirstFrame()
    {
        Later(ThresholdSeconds, GiveUp);
        base.OnFirstFrame();
    }

    protected override void Fill(List<Standing> rows)
    {
        if (!board.IsLoading)
            return;
        CancelCalls(nameof(GiveUp));
        board.Show(rows);
        board.ClimbFrom(World.Preferences.GetInt(CandyTournamentController.ShownRankKey));
        World.Preferences.SetInt(CandyTournamentController.ShownRankKey, Controller.UserRank);
    }

    private void GiveUp() => board.ShowConnectionError();

    private void CloseUnlessRunning(bool isRunning)
    {
        if (!isRunning)
            Close();
    }
}
