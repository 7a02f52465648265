namespace Tundrelle.Game.Profile;

/// <summary>The kinds of reward. The values 1 to 10 equal the <see cref="PowerId"/>; the cookie breaker is <see cref="CookieKid"/>.</summary>
public enum GameRewardType
{
    PlusOne = 1,
    hammer = 2,
    Swap = 3,
    FillTray = 4,
    RocketPower = 5,

    /// <summary>The bomb power. Among the rewards of a trophy: a plus candy.</summary>
    PlusPower = 6,

    Rainbow = 7,

    /// <summary>The freeze blast booster.</summary>
    BombPlus = 8,

    /// <summary>The rocket booster.</summary>
    Rocket = 9,

    /// <summary>The booster that is a wrapped and a striped candy side by side.</summary>
    BombStripe = 10,
    Coin = 11,
    InfiniteLife = 12,
    Stripe = 13,

    /// <summary>A wrapped candy.</summary>
    Bomb = 14,
    OneMove = 15,
    ThreeMove = 16,
    FiveMove = 17,
    SingleLife = 18,
    FullLives = 19,
    CookieKid = 20,
}
