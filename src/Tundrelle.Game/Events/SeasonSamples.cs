using Tundrelle.Game.Events.Season;
using Tundrelle.Game.Events.Slots;

namespace Tundrelle.Game.Events;

/// <summary>What the season's windows need when they are shown alone: a player who has just climbed to third place.</summary>
internal static class SeasonSamples
{
    private const int OwnIndex = 2, RankBefore = 7;

    public static void Fill(SceneObject template, string path)
    {
        if (!path.Contains("/CandyTournament", StringComparison.Ordinal) && !path.Contains("Parts/Season/", StringComparison.Ordinal))
            return;
        var rows = LeaderboardSamples.Rows(OwnIndex);
        World.Current.Preferences.SetInt(CandyTournamentController.ShownRankKey, RankBefore);
        CandyTournamentController.instance.ShowSample(
            rows.Where(static row => !row.IsOwn).Select(static row => new TournamentPlayersDetails(row.Name, row.Name, row.Score)),
            rows[OwnIndex].Score, TimeSpan.FromHours(62.5));
    }
}
