using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    /// <summary>Adds to one statistic of the last unlocked level. Does nothing while a theme or tournament is running.</summary>
    public void UpdateLevelField(UpdatedLevelDataField field, int updatedCount)
    {
        if (!NowPlaying.IsRegular || GetLevelData(lastUnlokedLevel, "") is not { } stored)
            return;
        var level = stored with { CoinBalance = CurrencyBalance };
        switch (field)
        {
            case UpdatedLevelDataField.TotalCoinsSpend:
                level.TotalCoinsSpend += updatedCount;
                break;
            case UpdatedLevelDataField.MultipalRescue:
                level.MultipalRescue += updatedCount;
                break;
            case UpdatedLevelDataField.TotalSuccessRescue:
                level.TotalSuccessRescue += updatedCount;
                break;
            case UpdatedLevelDataField.LifeCoinSpent:
                level.LifeCoinSpent += updatedCount;
                break;
            case UpdatedLevelDataField.FreeRescue:
                level.FreeRescue += updatedCount;
                break;
            case UpdatedLevelDataField.TotalAdSeen:
                level.TotalAdSeen += updatedCount;
                break;
            default:
                if (LevelPowers.Of(field) is { } power)
                    power.CountUse(level, GetPowerCount(power.Id), updatedCount);
                break;
        }
        UpdateLevelData(level, true, "");
    }

    /// <summary>Adds free powers to the statistics of the last unlocked level.</summary>
    /// <param name="ignoreCondition">Count them even while a theme or tournament is running.</param>
    public void UpdateFreePowersInLevel(int updatedCount, bool ignoreCondition)
    {
        if (ignoreCondition || NowPlaying.IsRegular)
            ChangeRecord(lastUnlokedLevel, level => level with { FreePowers = level.FreePowers + updatedCount });
    }

    /// <summary>Adds free coins to the statistics of the last unlocked level.</summary>
    public void UpdateFreeCoinsInLevel(int updatedCount)
        => ChangeRecord(lastUnlokedLevel, level => level with { FreeCoins = level.FreeCoins + updatedCount });

    [Dormant("levels are not rated")]
    public void SetLevelLikeStatus(int levelNumber, int levelLikeStatus)
        => ChangeRecord(levelNumber, level => level with { LikeStatus = levelLikeStatus });

    /// <summary>Counts a failed attempt in the document, until the level is first won. The record in memory does not change.</summary>
    [Dormant("LevelFail counts it with UpdateLevelData")]
    public void UpdateRetryCount(int levelNumber, string setName)
    {
        if (GameMode.withCreator)
            return;
        if (FindElement(levelNumber, setName) is null)
            CreatenodeWithDefaultValue(levelNumber, setName);
        if (FindElement(levelNumber, setName) is not { } element || element.Number("LevelScore") != 0)
            return;
        DocumentOf(setName).Replace(element, element.With("LevelRetry", element.Number("LevelRetry") + 1));
        DocumentOf(setName).Save();
    }

    private void ChangeRecord(int levelNumber, Func<LevelData, LevelData> change)
    {
        if (GetLevelData(levelNumber, "") is { } level)
            UpdateLevelData(change(level), true, "");
    }
}
