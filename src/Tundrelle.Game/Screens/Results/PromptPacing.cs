using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Results;

/// <summary>Decides after which won levels a prompt is due.</summary>
public static class PromptPacing
{
    private const int LastListedLevel = 200;
    private const int Interval = 20;

    /// <summary>Ask after the result has noted the win. A first win beyond level 200 ignores the list: every twentieth level is due.</summary>
    /// <param name="listed">Level numbers, separated by commas.</param>
    /// <param name="countedFrom">The level from which every twentieth is counted.</param>
    public static bool IsDue(int level, string listed, int countedFrom)
        => level > LastListedLevel && (EpisodeScreenManager.EpisodeData._unlockLevel || level == UserProfile.TotalLevels)
            ? (level - countedFrom) % Interval == 0
            : RemoteConfig.Numbers(listed).Contains(level);
}
