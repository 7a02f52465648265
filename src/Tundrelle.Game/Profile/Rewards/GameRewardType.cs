namespace Tundrelle.Game.Profile;

/// <summary>The kinds of reward. The values 1 to 10 equal the <see cref="PowerId"/>; the cookie breaker is <see cref="CookieKid"/>.</summary>
public enum GameRewardType
{
    PlusOne = 1,
    hammer = 2,
    Swap = 3,
    FillTray = 4,
    RocketPower = 5,
    PlusPower = 6,
    Rainbow = 7,
    BombPlus = 8,
    Rocket = 9,
    BombStripe = 10,
    Coin = 11,
    InfiniteLife = 12,
    Stripe = 13,
    Bomb = 14,
    OneMove = 15,
    ThreeMove = 16,
    FiveMove = 17,
    SingleLife = 18,
    FullLives = 19,
    CookieKid = 20,
}
