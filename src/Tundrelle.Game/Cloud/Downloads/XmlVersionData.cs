using System.Globalization;
using System.Text.RegularExpressions;

namespace Tundrelle.Game.Cloud.Downloads;

/// <summary>One file of a level update, stored under the key "Version-N/NAME".</summary>
internal sealed partial record XmlVersionData(int version, string xmlname)
{
    public const string Prefix = "Version-";

    public string Key => $"{Prefix}{version}/{xmlname}";

    /// <returns>Null for a key of any other form.</returns>
    public static XmlVersionData? Read(string key)
        => Form().Match(key) is { Success: true } match && IsLevelFile(match.Groups[2].Value)
            ? new(int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture), match.Groups[2].Value)
            : null;

    /// <summary>Keys come from outside and become file names, so only the plain name of a level file is accepted.</summary>
    public static bool IsLevelFile(string name) => LevelFile().IsMatch(name);

    [GeneratedRegex(@"^Version-([1-9][0-9]{0,8})/(.+)\z")]
    private static partial Regex Form();

    [GeneratedRegex(@"^Level-[0-9]{1,6}[A-Za-z0-9_-]{0,30}\.xml\z")]
    private static partial Regex LevelFile();
}
