using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board;

/// <summary>Which powers the player has unlocked, and the press of their buttons.</summary>
public sealed partial class GameProcess
{
    /// <summary>The powers that a level number unlocks. The cookie breaker comes with the first level that has cookies.</summary>
    private static readonly (int Power, int Level)[] s_unlocks =
    [
        (PowerId.PlusOne, 10), (PowerId.Hammer, 16), (PowerId.FillTray, 22), (PowerId.Bomb, 27), (PowerId.Rocket, 10_000), (PowerId.Swap, 18_000),
    ];

    /// <summary>The cookie breaker takes the place of the plus-one power. The level that introduces cookies, which content calls flowers, has none yet.</summary>
    public bool isCookieKidLevel => Level?.Objectives.Has(Objective.SpecialObject) == true && _levelNo != FirstLevels.Of("flower");

    public static bool IsPowerUnlocked(int powerId) => World.Current.Preferences.GetInt(PowerId.StatusKey(powerId)) != 0;

    /// <summary>The level whose number unlocks a power, or 0.</summary>
    internal static int UnlockLevelOf(int powerId) => Array.Find(s_unlocks, unlock => unlock.Power == powerId).Level;

    internal static void UnlockPower(int powerId) => World.Current.Preferences.SetInt(PowerId.StatusKey(powerId), 1);

    /// <inheritdoc cref="Powers.PlayerPowers.Press"/>
    public void CheckServerPowerCount(int powerId) => Board.Powers.Press(powerId);

    private void UnlockPowers()
    {
        foreach (var (power, level) in s_unlocks)
        {
            if (_levelNo == level || UserProfile.lastUnlokedLevel > level)
                UnlockPower(power);
        }
        if (isCookieKidLevel)
            UnlockPower(PowerId.CookieBreaker);
    }
}
