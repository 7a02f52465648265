namespace Tundrelle.Game.Events.Slots;

/// <summary>A row of a slot's leaderboard.</summary>
/// <param name="Name">Any player may have written it: show it as plain text.</param>
public sealed record TournamentPlayersDetails(string Unique_Id, string Name, int Score);

/// <summary>How a run has ended for the player.</summary>
public enum TournamentResult
{
    /// <summary>Outside the ranks that win a prize.</summary>
    Close = 1,

    Win,
}
