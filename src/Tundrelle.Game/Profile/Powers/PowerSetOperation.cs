namespace Tundrelle.Game.Profile;

/// <summary>Why the number of a power changes.</summary>
public enum PowerSetOperation
{
    PurchasedByInApp = 0,
    PurchasedByCoin = 1,
    PurchasedByVideo = 2,
    PowerUsed = 3,
    RevertedPaidPower = 4,
    RevertedFreePower = 5,
    ReceivedFree = 6,
}
