using Tundrelle.Game.Profile;

namespace Tundrelle.Game;

/// <summary>Lets a new player begin at a later level (--unlock). Existing progress is never changed.</summary>
internal static class HeadStart
{
    /// <summary>To be called once the level records are loaded.</summary>
    public static void Give(UserProfile profile, int level)
    {
        if (UserProfile.lastUnlokedLevel > 1)
        {
            profile.World.Log.Warn($"--unlock is ignored: the data folder is at level {UserProfile.lastUnlokedLevel} already");
            return;
        }
        profile.CreatenodeWithDefaultValue(level, "");
        profile.UpdateLevelXmlIfNeeded(doSaveXML: true);
        profile.LoadLevelData();
        profile.World.Preferences.SetInt(StoredKeys.UnlockedEpisode, profile.GetEpisodeNumberFromLevelNumber(level, ""));
    }
}
