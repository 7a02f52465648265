using System.Text.Json;

namespace Tundrelle.Game.Events.Outside;

/// <summary>One row of the service's leaderboard.</summary>
public sealed record GameOnLeaderBoard(int score, int rank, string? playerName = "", bool isCurrentPlayer = false)
{
    /// <summary>The rows of an answer, in its order; null if it is malformed or a row lacks its rank or score.</summary>
    public static List<GameOnLeaderBoard>? ReadAll(string json)
    {
        try
        {
            using var answer = JsonDocument.Parse(json);
            return [.. answer.RootElement.GetProperty("leaderboard").EnumerateArray().Select(Read)];
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            return null;
        }
    }

    private static GameOnLeaderBoard Read(JsonElement row) => new(
        row.GetProperty(nameof(score)).GetInt32(),
        row.GetProperty(nameof(rank)).GetInt32(),
        row.TryGetProperty(nameof(playerName), out var name) ? name.GetString() : "",
        row.TryGetProperty(nameof(isCurrentPlayer), out var isCurrent) && isCurrent.GetBoolean());
}
