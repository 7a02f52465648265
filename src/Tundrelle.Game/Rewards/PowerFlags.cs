using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart.Boosters;

namespace Tundrelle.Game.Rewards;

/// <summary>Which powers and boosters the player knows; only those are given as a daily or mega bonus.</summary>
public static class PowerFlags
{
    /// <summary>
    /// The levels at which the HUD and the booster screen unlock them. Only swap and rocket are given long before a level unlocks them.
    /// </summary>
    private static readonly (int Power, int Level)[] s_unlocks =
    [
        (PowerId.Swap, 1800), (PowerId.Rocket, 1000),
        .. new[] { PowerId.PlusOne, PowerId.Hammer, PowerId.FillTray, PowerId.Bomb }.Select(static power => (power, GameProcess.UnlockLevelOf(power))),
        .. Booster.All.Select(static booster => (booster.Id, booster.UnlockLevel)),
    ];

    /// <summary>Sets the flags that the player's progress has earned; never clears one.</summary>
    public static void Refresh()
    {
        foreach (var (power, level) in s_unlocks)
        {
            if (UserProfile.lastUnlokedLevel > level || !PowerId.IsBooster(power) && UserProfile.CurrentLevel == level)
                World.Current.Preferences.SetInt(PowerId.StatusKey(power), 1);
        }
    }

    /// <summary>Infinite lives are always allowed.</summary>
    public static bool Allows(GameRewardType kind)
        => kind == GameRewardType.InfiniteLife
            || World.Current.Preferences.GetInt(PowerId.StatusKey(kind == GameRewardType.CookieKid ? PowerId.CookieBreaker : (int)kind)) == 1;
}
