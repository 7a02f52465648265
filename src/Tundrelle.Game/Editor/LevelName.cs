using System.Globalization;
using System.Text.RegularExpressions;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Editor;

/// <summary>What stands between "Level-" and ".xml": usually a number and a suffix, as in "25_SP". Safe in paths and addresses.</summary>
public sealed partial record LevelName
{
    public const string Rule = "A name has only the letters A to Z, digits, \"_\" and \"-\".";

    /// <summary>The kind of level whose suffix is made of an event's size, part and slot.</summary>
    public const string Events = "events";

    private LevelName(string text) => Text = text;

    /// <summary>The suffixes that the level selector offers.</summary>
    public static IReadOnlyList<string> Variants { get; } = ["_SPL", "_SP", "_MP", "_1", "_H", "_M"];

    public string Text { get; }

    /// <summary>The number before the first "_"; null for a free name.</summary>
    public int? Number => int.TryParse(Text.Split('_')[0], NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : null;

    /// <summary>Everything from the first "_" on.</summary>
    public string Suffix => Text[Text.Split('_')[0].Length..];

    /// <summary>The name in a bundle of shipped levels.</summary>
    public string BundleName => "Level-" + Text;

    public string FileName => BundleName + ".xml";

    /// <summary>The level that the editor opens and that the game plays in creator mode.</summary>
    public static LevelName Chosen
    {
        get => Parse(UserProfile.LevelName.Length > 0 ? UserProfile.LevelName + UserProfile.EditorSuffix : "") ?? Of(UserProfile.CurrentLevel);
        set
        {
            UserProfile.CurrentLevel = Math.Max(1, value.Number ?? UserProfile.CurrentLevel);
            string variant = Variants.Contains(value.Suffix) && value.Suffix != value.Text ? value.Suffix : "";
            (UserProfile.LevelName, UserProfile.editorLevelType) = (value.Text[..^variant.Length], variant);
            if (EventSuffix().Match(value.Suffix) is not { Success: true, Groups: var parts })
                return;
            UserProfile.EditorEvent = new(parts[1].Value, parts[2].Value, parts[3].Value, parts[4].Value switch { "-upper" => 1, "-alt" => 2, _ => 0 });
            (UserProfile.LevelName, UserProfile.editorLevelType) = (value.Text[..^value.Suffix.Length], Events);
        }
    }

    public static LevelName Of(int number, string suffix = "") => Parse($"{Math.Max(1, number)}{suffix}") ?? throw new ArgumentException(Rule);

    /// <returns>Null for a text that breaks the <see cref="Rule"/>, and for an empty one.</returns>
    public static LevelName? Parse(string text) => Allowed().IsMatch(text) ? new(text) : null;

    /// <summary>The same variant of another level, never below level 1; null for a free name.</summary>
    public LevelName? Step(int levels) => Number is { } number ? Parse($"{Math.Max(1, (long)number + levels)}{Suffix}") : null;

    public override string ToString() => Text;

    [GeneratedRegex(@"\A[A-Za-z0-9_-]{1,99}\z")]
    private static partial Regex Allowed();

    [GeneratedRegex(@"\A_([^_-]+)-p([^_-]+)-s([^_-]+)(-upper|-alt)?\z")]
    private static partial Regex EventSuffix();
}
