namespace Tundrelle.Game.Profile;

/// <summary>How many of one power the player holds.</summary>
public sealed class PowerData(int powerId, int powerCount, string powerDesc)
{
    public int powerId { get; } = powerId;
    public int powerCount { get; set; } = powerCount;
    [Dormant("the texts describe the powers")]
    public string powerDesc { get; } = powerDesc;
}
