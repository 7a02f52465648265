using System.Text.Json;

namespace Tundrelle.Game.Events.Outside;

/// <summary>One row of the service's leaderboard.</summary>
public sealed record GameOnLeaderBoard(int score, int rank, string? playerName = "", bool isCurrentPlayer = false)
{
    private static readonly JsonSerializerOptions s_options = new() { RespectRequiredConstructorParameters = true };

    /// <summary>The rows of an answer, in its order; null if it is malformed or a row lacks its rank or score.</summary>
    public static List<GameOnLeaderBoard>? ReadAll(string json)
    {
        try
        {
            var rows = JsonSerializer.Deserialize<Answer>(json, s_options)?.leaderboard;
            return rows?.Contains(null!) == false ? rows : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record Answer(List<GameOnLeaderBoard>? leaderboard);
}
