namespace Tundrelle.Play.Journeys;

/// <summary>What kind of player sets out, and what goes wrong on the way.</summary>
internal sealed record JourneyPlan(ulong Seed)
{
    /// <summary>The player pays in the shop and takes offers.</summary>
    public bool Buys { get; init; }

    /// <summary>The game runs with its stand-ins for adverts, friends and the seasonal theme.</summary>
    public bool IsDemo { get; init; }

    /// <summary>How often a day the program is ended without warning, at most.</summary>
    public int Kills { get; init; }

    /// <summary>The share of the cloud's answers that never arrive.</summary>
    public int LostPercent { get; init; }
}
