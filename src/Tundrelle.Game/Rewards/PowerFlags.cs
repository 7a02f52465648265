using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Rewards;

/// <summary>Which powers and boosters the player knows; only those are given as a daily or mega bonus.</summary>
public static class PowerFlags
{
    private static readonly (int Power, int Level)[] s_unlocks =
    [
        (PowerId.PlusOne, 10), (PowerId.Hammer, 16), (PowerId.Swap, 1800), (PowerId.FillTray, 22), (PowerId.Rocket, 1000), (PowerId.Bomb, 27),
        (PowerId.Rainbow, 7), (PowerId.FreezeBlast, 12), (PowerId.RocketBooster, 14), (PowerId.BombStripe, 24),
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
