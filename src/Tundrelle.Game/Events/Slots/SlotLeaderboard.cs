using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events.Slots;

/// <summary>A window that asks for the players of the player's slot, and is filled anew by every list that arrives.</summary>
public abstract class SlotLeaderboard : LeaderboardWindow
{
    protected abstract SlotTournament Controller { get; }

    /// <param name="rows">At least one, ranked, the best first.</param>
    protected abstract void Fill(List<Standing> rows);

    protected override void OnEnable() => Controller.OnTournamentUserListFetched += OnListArrived;

    protected override void OnDisable() => Controller.OnTournamentUserListFetched -= OnListArrived;

    protected override void OnFirstFrame() => Controller.GetUsersList(OnListFailed);

    /// <summary>The list that the window asked for cannot be had. It may have closed meanwhile.</summary>
    protected virtual void OnListFailed() { }

    private void OnListArrived()
    {
        List<Standing> rows =
        [
            .. Ranks.Sort(Controller.lstTournamentPlayersDetails, static player => player.Score)
                .Select(static row => new Standing(row.Rank, row.Player.Name, row.Player.Score, row.Player.Unique_Id == UserProfile.uniqueId)),
        ];
        board.IsFinal = Controller.isTournamentCompleted;
        if (rows.Count > 0)
            Fill(rows);
    }
}
