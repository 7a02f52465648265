using Tundrelle.Game.Events;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;

namespace Tundrelle.Game.Tests.Profile;

public sealed class NowPlayingTests
{
    [Theory]
    [InlineData(false, false, "", 5020, 4)]
    [InlineData(false, true, "Level_10", 10, 2)]
    [InlineData(true, false, "Raguler", 10, 2)]
    [InlineData(true, true, "Raguler", 10, 2)]
    public void The_theme_episode_goes_before_a_tournament_and_both_before_the_regular_levels(
        bool isInEpisode, bool hasTournament, string name, int levels, int furthest)
    {
        _ = new ProfileWorld();
        (UserProfile.CurrentLevel, UserProfile.lastUnlokedLevel, UserProfile.Theme_lastUnlokedLevel, UserProfile.TotalThemeLevles) = (1, 4, 2, 10);
        NowPlaying.IsThemeEpisode = isInEpisode;
        NowPlaying.Tournament = hasTournament ? new(10, 1, 1) { HardLevels = [1] } : null;

        bool isTournament = name == "Level_10";
        Assert.Equal((name, levels, furthest), (NowPlaying.SetName, NowPlaying.Levels, NowPlaying.Furthest));
        Assert.Equal((name is "", isInEpisode, isTournament), (NowPlaying.IsRegular, NowPlaying.IsThemeEpisode, NowPlaying.IsTournament));
        Assert.Equal((isTournament, isTournament), (TournamentManager.IsTournamentLevelRunning, EpisodeScreenManager.isEventLevel));
        Assert.Equal((isTournament, name), (UserProfile.IsCurrentLevelHard, UserProfile.CurrentRunningSpecialTheme));
    }
}
