namespace Tundrelle.Game.Events.Leagues;

// When the map opens the leaderboard by itself: at once after an entry reward or when a run is resumed, and once after the first level
// that ends in a run. LeaguePopups asks doShowLeaderboardScreen; only the methods here change the flags.
public sealed partial class LeagueManager
{
    /// <summary>The map opens the leaderboard as soon as the run has begun and its start window was shown.</summary>
    public bool doShowLeaderboardScreen { get; private set; }

    /// <summary>The leaderboard opens once after a level.</summary>
    public bool doShowLeaderboardScreenAfterLevel { get; private set; }

    /// <summary>That level has ended, and the next showing of the map makes the leaderboard due.</summary>
    public bool didPlayedLevel { get; private set; }

    internal void ShowLeaderboard() => doShowLeaderboardScreen = true;

    internal void ShowLeaderboardAfterLevel() => doShowLeaderboardScreenAfterLevel = true;

    internal void OnLevelWon() => didPlayedLevel |= doShowLeaderboardScreenAfterLevel;

    /// <summary>A loss opens no leaderboard. If one is due anyway, the next win does not open it again.</summary>
    internal void OnLevelLost() => didPlayedLevel |= doShowLeaderboardScreenAfterLevel && doShowLeaderboardScreen;

    internal void OnMapEntered()
    {
        if (!doShowLeaderboardScreenAfterLevel || !didPlayedLevel)
            return;
        doShowLeaderboardScreenAfterLevel = didPlayedLevel = false;
        doShowLeaderboardScreen = true;
    }

    internal void OnLeaderboardShown() => doShowLeaderboardScreen = false;

    internal void ForgetLeaderboard() => doShowLeaderboardScreen = doShowLeaderboardScreenAfterLevel = false;
}
