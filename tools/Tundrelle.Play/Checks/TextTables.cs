using System.Text.RegularExpressions;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Play.Checks;

/// <summary>Every text of the templates is in the English table, and translations keep its ids and placeholders.</summary>
internal sealed partial class TextTables : ICheck
{
    private const string Tables = "Locales/strings-";

    /// <summary>Screens for developers, which are not translated.</summary>
    private static readonly string[] s_samples = ["Screens/TestScene", "Screens/ControlsSample"];

    public IEnumerable<ContentFault> Run(GameContent content)
    {
        var english = content.Files.Parsed(Tables + "EN", TextTable.Read)!;
        return Untranslated(content, english).Concat(content.Files.Paths
            .Where(static path => path.StartsWith(Tables, StringComparison.OrdinalIgnoreCase))
            .SelectMany(path => Compare(content.Files.Parsed(path, TextTable.Read)!, english, content.Files.FileOf(path)!)));
    }

    private static IEnumerable<ContentFault> Untranslated(GameContent content, TextTable english) =>
        from path in content.Templates.Paths
        where !s_samples.Contains(path)
        from node in content.Templates.Find(path)!.Nodes
        from part in node.Parts
        where part.Type == typeof(Label)
        from setting in part.Settings
        where setting.Property == nameof(Label.Text) && setting.Value is string words && words.Any(char.IsLetter)
            && english.IdOf(words).Length == 0
        select new ContentFault(setting.File, setting.Line, $"'{setting.Value}' stands in no text table");

    private static IEnumerable<ContentFault> Compare(TextTable table, TextTable english, string file)
    {
        foreach (var (id, text) in table.Texts)
        {
            if (!english.Texts.TryGetValue(id, out string? original))
                yield return new ContentFault(file, 0, $"there is no English text '{id}'");
            else if (!PlaceholdersOf(text).SequenceEqual(PlaceholdersOf(original)))
                yield return new ContentFault(file, 0, $"'{id}' has other placeholders than in English");
        }
    }

    private static IEnumerable<string> PlaceholdersOf(string text) => Placeholder().Matches(text).Select(static m => m.Value).Order();

    [GeneratedRegex("#+(:#+)*")]
    private static partial Regex Placeholder();
}
