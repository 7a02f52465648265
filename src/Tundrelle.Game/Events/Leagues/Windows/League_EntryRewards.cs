using Tundrelle.Game.Services;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>The reward for the entry score. It is granted as the popup opens.</summary>
public sealed class League_EntryRewards : LeagueWindow
{
    public PrizeBox prize { get; set; } = null!;

    public SceneObject btnOk { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        World.Preferences.SetInt(LeagueManager.EntrySeenKey, 1);
        Manager.ShowLeaderboard();
        Manager.GrantEntryReward();
        Report(ScreenName.blast_tournament_entryrewards, ScreenName.star_tournament_entryrewards);
        Start(Present());
    }

    private IEnumerator<Wait> Present()
    {
        yield return Start(prize.SetRewards([LeagueManager.EntryReward]));
        btnOk.Active = true;
    }
}
