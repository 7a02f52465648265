using System.Text.Json;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Calendar;

/// <summary>The rows that the operator provides, as content/cloud/calendar.json gives them.</summary>
/// <param name="Series">The timed events.</param>
/// <param name="Standing">The rows without dates: prizes, constants, offers.</param>
public sealed record OperatorCalendar(IReadOnlyList<RunSeries> Series, ILookup<Table, Row> Standing)
{
    public const string ContentPath = "calendar";

    /// <summary>The calendar that ships with the game.</summary>
    public static OperatorCalendar? Of(GameContent content) => content.Files.Parsed(ContentPath, static (text, _) => Read(text));

    /// <exception cref="FormatException" />
    public static OperatorCalendar Read(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            return new(
                [.. Member(json.RootElement, "runs").EnumerateObject().Select(ReadSeries)],
                Member(json.RootElement, "rows").EnumerateObject()
                    .SelectMany(static table => table.Value.EnumerateArray().Select(row => (Table: TableNamed(table.Name), Row: RowJson.Read(row))))
                    .ToLookup(static entry => entry.Table, static entry => entry.Row));
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            throw new FormatException(error.Message, error);
        }
    }

    private static RunSeries ReadSeries(JsonProperty kind)
    {
        var common = RowJson.Read(Member(kind.Value, "each"));
        List<Row> turns = kind.Value.TryGetProperty("inTurn", out var listed) ? [.. listed.EnumerateArray().Select(RowJson.Read).Select(common.With)] : [];
        return new(
            TableNamed(kind.Name),
            ServerTime.Read(Member(kind.Value, "first").GetString() ?? "") ?? throw new FormatException($"{kind.Name}: 'first' is no date with a time."),
            Hours("everyHours"),
            Hours("hours"),
            turns.Count > 0 ? turns : [common]);

        TimeSpan Hours(string name) => Member(kind.Value, name).GetInt32() is > 0 and < 100_000 and var hours
            ? TimeSpan.FromHours(hours)
            : throw new FormatException($"{kind.Name}: '{name}' must be a positive number of hours.");
    }

    private static JsonElement Member(JsonElement parent, string name)
        => parent.TryGetProperty(name, out var member) ? member : throw new FormatException($"'{name}' is missing.");

    private static Table TableNamed(string name)
        => Schema.All.FirstOrDefault(table => table.Name == name) ?? throw new FormatException($"There is no table '{name}'.");
}
