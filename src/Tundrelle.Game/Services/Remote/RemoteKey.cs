using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tundrelle.Game.Services;

/// <summary>One row of the table of remote values: how it is read from a text and written to one.</summary>
internal sealed class RemoteKey(PropertyInfo property, RemoteAttribute row)
{
    public static readonly RemoteKey[] All =
    [
        .. from property in typeof(RemoteConfig).GetProperties()
           let row = property.GetCustomAttribute<RemoteAttribute>()
           where row is not null
           select new RemoteKey(property, row),
    ];

    public string Name => row.Key ?? property.Name;

    /// <summary>The preference that keeps the value; null when none does.</summary>
    public string? Mirror => row.IsMirrored ? row.Mirror ?? Name : null;

    /// <summary>The value as its preference holds it. A switch is 1 or 0.</summary>
    public string TextIn(RemoteConfig config) => property.GetValue(config) switch
    {
        bool isOn => isOn ? "1" : "0",
        var value => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };

    /// <summary>Sets the value, unless the text is not of its type or format, or is a negative number.</summary>
    public bool TrySet(RemoteConfig config, string? text)
    {
        if (text is null || Parse(property.GetValue(config), text) is not { } value)
            return false;
        property.SetValue(config, value);
        return true;
    }

    private object? Parse(object? present, string text) => present switch
    {
        int when int.TryParse(text, CultureInfo.InvariantCulture, out int number) && number >= 0 => number,
        float when float.TryParse(text, CultureInfo.InvariantCulture, out float number) && number >= 0 && float.IsFinite(number) => number,
        bool when text is "0" or "1" => text == "1",
        bool when bool.TryParse(text, out bool isOn) => isOn,
        string when row.Format is null || Regex.IsMatch(text, row.Format) => text,
        _ => null,
    };
}
