namespace Tundrelle.Game.Ads;

/// <summary>The family of screens that asks for a rewarded video.</summary>
public enum AdPlacement
{
    /// <summary>The rescue offer and the wheel.</summary>
    Rescue = 1,
    LifeScreen = 2,

    /// <summary>Served by the second unit first.</summary>
    BoostScreen = 3,
    Other = 4,
    DoubleDailyRewards = 5,
    FreeCoins = 6,
    FreePower = 7,
    ReMatchEvent = 8,

    /// <summary>The HUD's moves, combo and gift videos.</summary>
    GamePlayMoves = 9,
    Spin = 10,
}
