namespace Tundrelle.Game.Profile;

/// <summary>The counters of a level record that <see cref="UserProfile.UpdateLevelField"/> adds to.</summary>
public enum UpdatedLevelDataField
{
    TotalCoinsSpend = 0,
    TotalUsedBoostPower = 1,
    MultipalRescue = 2,
    TotalSuccessRescue = 3,
    TotalUsedInGamePower = 4,
    RocketPop = 5,
    ScoopPower = 6,
    SugarSurge = 7,
    FreezeBlast = 8,
    GlacierMaker = 9,
    RainbowPower = 10,
    PowerPopsicle = 11,
    StripedSlushy = 12,
    CookieBreaker = 13,
    LifeCoinSpent = 14,
    FreeRescue = 15,
    TotalAdSeen = 16,
}
