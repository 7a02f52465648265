using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;

namespace Tundrelle.Play.Soak.Players;

/// <summary>What the player owns, and must find again at the next start.</summary>
internal sealed record Holdings(int Level, int Coins, string Powers)
{
    /// <summary>With the power that waits for its tap. Null until the profile is loaded.</summary>
    public static Holdings? Now => UserProfile.instance is { } profile && UserProfile.levelDetails is [_, ..]
        ? new(
            UserProfile.lastUnlokedLevel,
            UserProfile.CurrencyBalance,
            string.Join(' ', profile.PowerDetails.Select(power => power.powerCount + (power.powerId == profile.ArmedPower ? 1 : 0))))
        : null;

    /// <summary>A win unlocks the next level on the disk first and in memory later.</summary>
    public bool AreKeptIn(Holdings? found) => found is not null && found.Level >= Level && found with { Level = Level } == this;

    /// <summary>A possession below zero, or null.</summary>
    public static string? FindNegative()
    {
        if (UserProfile.instance is not { } profile)
            return null;
        if (UserProfile.CurrencyBalance < 0)
            return $"the player has {UserProfile.CurrencyBalance} coins";
        if (profile.PowerDetails.Find(static power => power.powerCount < 0) is { } power)
            return $"the player has {power.powerCount} of power {power.powerId}";
        return LifeController.instance.livesCount is < 0 and int lives ? $"the player has {lives} lives" : null;
    }
}
