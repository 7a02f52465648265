using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board;

/// <summary>Counts by which the game weighs what to give and to offer.</summary>
public sealed partial class GameProcess
{
    /// <summary>Who has come so far has powers to use.</summary>
    private const int FirstLevelWithPowers = 10;

    /// <summary>In these levels the game counts how long the player has done without a video.</summary>
    private const int FirstCounted = 10;
    private const int LastCounted = 500;

    /// <param name="isFirst">The level was never won before.</param>
    private void CountWin(bool isFirst)
    {
        if (UserProfile.lastUnlokedLevel >= FirstLevelWithPowers)
            Raise("TotalCompletedLevelsForPowers");
        BeginAnew("LevelFailedWithComboPower");
        if (!isFirst)
            return;
        if (UserProfile.CurrentLevel is >= FirstCounted and <= LastCounted)
            Raise("LevelCompletedWithoutRewardedVideo");
        BeginAnew("LevelShopCount");
        BeginAnew("LevelPurchaseCount");
    }

    private void Raise(string count) => World.Preferences.SetInt(count, World.Preferences.GetInt(count) + 1);

    private void BeginAnew(string count) => World.Preferences.SetInt(count, 0);
}
