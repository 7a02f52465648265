using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.LevelStart.Boosters;

/// <summary>A booster that can be chosen before a level.</summary>
/// <param name="Cost">Its price in coins.</param>
/// <param name="HelpText">The id of the text that explains it.</param>
public sealed record Booster(int Id, int UnlockLevel, int Cost, [NamesContent(ContentKind.Text)] string HelpText)
{
    public static IReadOnlyList<Booster> All { get; } =
    [
        new(PowerId.Rainbow, UnlockLevel: 7, Cost: 10, "txt_pwrPurchse8"),
        new(PowerId.FreezeBlast, UnlockLevel: 12, Cost: 8, "txt_pwrPurchse6"),
        new(PowerId.RocketBooster, UnlockLevel: 14, Cost: 15, "txt_pwrPurchse5"),
        new(PowerId.BombStripe, UnlockLevel: 24, Cost: 10, "txt_pwrPurchse9"),
    ];

    public bool IsUnlocked => World.Current.Preferences.GetInt(StatusKey) != 0;

    /// <summary>How many the player owns.</summary>
    public int Stock => UserProfile.instance?.GetPowerCount(Id) ?? 0;

    private string StatusKey => PowerId.StatusKey(Id);

    public static Booster Of(int id) => All.First(booster => booster.Id == id);

    /// <summary>Draws the booster that a video gives.</summary>
    public static int GetRewardedPowerId(bool isBossLevel, Chance chance) => chance.Range(0, 100) switch
    {
        < 30 => PowerId.Rainbow,
        < 55 when isBossLevel => PowerId.RocketBooster,
        _ => PowerId.FreezeBlast,
    };

    /// <summary>The rocket takes the place of the bomb-and-stripe pair where a boss is the target.</summary>
    public bool IsOffered(bool isBossLevel) => Id != (isBossLevel ? PowerId.BombStripe : PowerId.RocketBooster);

    /// <summary>Unlocks it for good when the player has reached its level.</summary>
    /// <returns>True if this unlocked it, before the first attempt at its level: then it is taught.</returns>
    public bool Unlock()
    {
        var (level, furthest) = (UserProfile.CurrentLevel, UserProfile.lastUnlokedLevel);
        bool isOnItsLevel = level == UnlockLevel && NowPlaying.IsRegular;
        if (IsUnlocked || !isOnItsLevel && furthest <= UnlockLevel)
            return false;
        World.Current.Preferences.SetInt(StatusKey, 1);
        return isOnItsLevel && furthest == level && UserProfile.instance?.GetLevelData(level, "")?.LevelRetry is null or 0;
    }
}
