using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.LevelTournaments.Play;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Events;

/// <summary>What the windows of the level tournaments need when they are shown alone.</summary>
internal static class LevelTournamentSamples
{
    private const int Level = 4;

    /// <summary>Puts the player into a run of the kind that the template is for.</summary>
    public static void Prepare(string path)
    {
        if (!path.Contains("/LevelTournament_", StringComparison.Ordinal) && !path.Contains("/LevelEvents/", StringComparison.Ordinal))
            return;
        var kind = path.Contains("_10", StringComparison.Ordinal) ? TournamentTypes.Level_10 : TournamentTypes.Level_5;
        var run = new LevelTournament(kind, LevelSlot.First, "", "", "Coin_10,Rainbow_1,hammer_2,InfiniteLife_2");
        LevelTournamentManager.instance.Activate(run, new TimeSpan(53, 12, 40));
        if (path.Contains("Rematch", StringComparison.Ordinal))
            LevelTournamentTimer_Repeat.instance.StartTimer(TimeSpan.FromMinutes(149));
        LevelTournamentManager.instance.StartTournamentLevels();
        UserProfile.CurrentLevel = UserProfile.Theme_lastUnlokedLevel = Level;
        LevelScreenEvents.Current.Stakes.Add(StreakStake.Entry);
        foreach (var (key, picture, points) in new[] { ("SampleStars", "leagues/star", 18), ("SampleSeason", "season/emblem", 140) })
        {
            var bank = new PointBank(key, picture, static () => true, static () => Enumerable.Empty<Wait>().GetEnumerator());
            PointBank.All(World.Current).Add(bank);
            for (int won = 1; won < Level; won++)
                bank.Deposit(won, points + won);
        }
    }
}
