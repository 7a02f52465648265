using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Results;

/// <summary>What a win changes in the player's progress on the map, and what the map is to show of it.</summary>
internal static class WinProgress
{
    /// <summary>Wins count as steps of the tutorial in analytics until the player is past this level.</summary>
    private const int TutorialLevels = 20;

    public static void Note(UserProfile profile, int level)
    {
        if (NowPlaying.IsThemeEpisode)
            NoteThemeWin(level);
        else if (!NowPlaying.IsTournament)
            NoteRegularWin(profile, level);
    }

    private static void NoteThemeWin(int level)
    {
        if (level < UserProfile.Theme_lastUnlokedLevel || level >= UserProfile.TotalThemeLevles)
            return;
        UserProfile.Theme_lastUnlokedLevel = level + 1;
        EpisodeScreenManager.EpisodeData._unlockLevel = true;
    }

    private static void NoteRegularWin(UserProfile profile, int level)
    {
        var preferences = profile.World.Preferences;
        int furthest = UserProfile.lastUnlokedLevel;
        if (furthest <= TutorialLevels && !preferences.Has($"TutorialCompleted_level_{level}"))
        {
            preferences.SetInt($"TutorialCompleted_level_{level}", 1);
            FirebaseController.analytics.TutorialComplete(level);
        }
        if (level == furthest)
        {
            preferences.SetInt(StoredKeys.LevelsPlayedCount, level);
            UserProfile.ReportAccuracy(UserProperty.ACC_LevelsPlayedCount, level);
            UserProfile.CallTestToast(StoredKeys.LevelsPlayedCount);
        }
        if (level == UserProfile.TotalLevels)
        {
            EpisodeScreenManager.EpisodeData._unlockEpisode = !preferences.Has($"LastLevelComplete_{level}");
            preferences.SetInt(StoredKeys.GameComplete, level);
            preferences.SetInt($"LastLevelComplete_{level}", 1);
        }
        if (level >= furthest && furthest < UserProfile.TotalLevels)
            Unlock(profile, Math.Min(level + 1, UserProfile.TotalLevels));
    }

    private static void Unlock(UserProfile profile, int next)
    {
        var map = EpisodeScreenManager.EpisodeData;
        UserProfile.lastUnlokedLevel = next;
        map._unlockLevel = true;
        map._unlockEpisode |= profile.GetEpisodeNumberFromLevelNumber(next, "") != profile.GetEpisodeNumberFromLevelNumber(next - 1, "");
    }
}
