namespace Tundrelle.Game.Profile;

/// <summary>What leagues and tournaments give. Powers have the number of the power, but for <see cref="CookieKid"/>.</summary>
public enum GameRewardType
{
    PlusOne = 1,
    hammer = 2,
    FillTray = 4,
    RocketPower = 5,
    PlusPower = 6,
    Rainbow = 7,
    BombPlus = 8,
    Rocket = 9,
    BombStripe = 10,
    Coin = 11,
    CookieKid = 20,
}
