using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Map.Buttons;

public enum ChestState
{
    Locked,
    Claimable,
    Claimed,
}

/// <summary>The rule of the reward chest at the end of each episode.</summary>
public static class EpisodeChest
{
    public static ChestState StateOf(int episode)
    {
        if (UserProfile.instance is not { } profile)
            return ChestState.Locked;
        int last = UserProfile.lastUnlokedLevel;
        bool isCompleted = episode < profile.GetEpisodeNumberFromLevelNumber(last, "")
            || (last == UserProfile.TotalLevels && profile.GetLevelData(last, "") is { LevelScore: > 0 });
        if (!isCompleted)
            return ChestState.Locked;
        return profile.World.Preferences.GetInt($"EpisdoeCompleteReward_{episode}") > 0 ? ChestState.Claimed : ChestState.Claimable;
    }
}
