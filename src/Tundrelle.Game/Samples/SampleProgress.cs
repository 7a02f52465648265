using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Samples;

/// <summary>The records of a player who has won many levels, for measuring speed.</summary>
public static class SampleProgress
{
    /// <summary>Replaces the stored level records with wins of the first levels.</summary>
    public static void WinLevels(UserProfile profile, int count)
    {
        profile.xdoc_levelData.Entries.Clear();
        for (int level = 1; level <= count; level++)
        {
            profile.AddNewDataToXML(Win(level), doSaveXML: true, "");
            profile.World.Preferences.SetString($"Level_Last_Played_{level}", StoredTime.Write(StoredTime.LocalNow));
        }
    }

    public static LevelData Win(int level) => new()
    {
        LevelNo = level,
        LevelScore = 100_000 + level,
        LevelStar = 3,
        LevelType = "Regular",
        RemainingMoves = level % 9,
        StartTime = StoredTime.Write(DateTime.UnixEpoch.AddHours(level)),
        CompTime = StoredTime.Write(DateTime.UnixEpoch.AddHours(level + 1)),
        StartSession = level,
        EndSession = level,
        CoinBalance = level,
        ScoopPower = "2_1",
    };
}
