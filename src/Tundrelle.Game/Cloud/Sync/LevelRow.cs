using System.Reflection;
using System.Xml;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>A level record in the cloud: one attribute for each field, named like it.</summary>
internal static class LevelRow
{
    /// <summary>Two devices that write the same level at the same moment need a second attempt.</summary>
    private const int Attempts = 3;

    /// <summary>The key, and what the device works out by itself.</summary>
    private static readonly string[] s_notFields =
        [nameof(LevelData.Unique_Id), nameof(LevelData.LevelNo), nameof(LevelData.EpisodeNumber), nameof(LevelData.Theme), nameof(LevelData.status)];

    private static readonly PropertyInfo[] s_fields =
        [.. typeof(LevelData).GetProperties().Where(static field => field.CanWrite && !s_notFields.Contains(field.Name))];

    public static Row Of(LevelData level, string playerId) => Fields(level).With(Schema.Levels.Key(playerId, level.LevelNo));

    /// <summary>The best figures of both records, with the details of the one that has the higher score.</summary>
    /// <param name="device">Null when the device has no record of the level.</param>
    public static LevelData Merge(LevelData? device, Row server)
    {
        var result = LevelResult.Of(server);
        var details = device is null || result.Score > device.LevelScore ? Read(server) : device;
        return (device is null ? result : result.Best(LevelResult.Of(device))).PutInto(details);
    }

    /// <summary>Writes a record without lowering anything that the server has. That usually takes one request.</summary>
    public static Answer<Row> Raise(CloudCall call, LevelData level)
    {
        var key = Schema.Levels.Key(call.PlayerId, level.LevelNo);
        for (int attempt = 1; ; attempt++)
        {
            var answer = call.Tables.Update(Schema.Levels, key, new() { Set = Fields(level) }, LevelResult.Of(level).LowersNothing());
            if (answer.Outcome != Outcome.Refused || attempt == Attempts)
                return answer;
            level = Merge(level, call.Tables.Get(Schema.Levels, key).Value ?? key);
        }
    }

    private static Row Fields(LevelData level) => new(s_fields.Select(field
        => KeyValuePair.Create(field.Name, field.GetValue(level) switch { int number => (Value)number, var text => (string?)text ?? "" })));

    /// <summary>A text that the player's XML documents could not hold is left out.</summary>
    private static LevelData Read(Row row)
    {
        var level = new LevelData { LevelNo = row.Int("LevelNo"), Unique_Id = row.Text("Unique_Id") };
        foreach (var field in s_fields)
        {
            if (field.PropertyType == typeof(int))
                field.SetValue(level, row.Int(field.Name));
            else if (row[field.Name]?.Text is { } text && text.All(XmlConvert.IsXmlChar))
                field.SetValue(level, text);
        }
        return level;
    }
}
