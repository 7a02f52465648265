namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>What one row of a leaderboard shows.</summary>
/// <param name="Name">As the player typed it; the row shows it as plain text.</param>
/// <param name="IsOwn">The row of the player at this device.</param>
public sealed record Standing(int Rank, string Name, int Score, bool IsOwn = false)
{
    /// <summary>The picture of the league that the rank leads to; empty for none.</summary>
    public string Emblem { get; init; } = "";

    /// <summary>The arrow on the emblem: 1 for a promotion, -1 for a demotion, 0 for none.</summary>
    public int Move { get; init; }

    /// <summary>Above 0 the row shows that avatar; the player's row then follows the profile's picture.</summary>
    public int AvatarId { get; init; }

    /// <summary>The row shows the gift box of its rank, if the rank has a prize.</summary>
    public bool ShowsGift { get; init; } = true;

    /// <summary>The rank shown until the player's climbing row has passed this one; null works it out from the climb.</summary>
    public int? RankBefore { get; init; }
}
