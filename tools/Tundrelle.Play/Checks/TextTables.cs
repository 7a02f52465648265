using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Play.Checks;

/// <summary>
/// Every text of the templates is in the English table, every language has all its texts with the same placeholders, and the fonts can draw them.
/// </summary>
internal sealed partial class TextTables : ICheck
{
    private const string Tables = "Locales/strings-";

    /// <summary>Screens for developers, which are not translated.</summary>
    private static readonly string[] s_samples = ["Screens/ControlsSample"];

    public IEnumerable<ContentFault> Run(GameContent content)
    {
        var english = content.Files.Parsed(Tables + "EN", TextTable.Read)!;
        HashSet<int> drawable = ['\n', .. Directory.GetFiles(ContentRoot.File("fonts"), "*.ttf").SelectMany(FontCharacters.Of)];
        return Untranslated(content, english).Concat(WithoutTable(content)).Concat(content.Files.Paths
            .Where(static path => path.StartsWith(Tables, StringComparison.OrdinalIgnoreCase))
            .Select(path => (Table: content.Files.Parsed(path, TextTable.Read)!, File: content.Files.FileOf(path)!))
            .SelectMany(each => Compare(each.Table, english, each.File).Concat(Repeated(each.File)).Concat(Undrawable(each.Table, drawable, each.File))));
    }

    private static IEnumerable<ContentFault> WithoutTable(GameContent content) =>
        from locale in XDocument.Load(content.Files.FileOf("Locale")!).Descendants("locale")
        let code = (string)locale.Attribute("code")!
        where content.Files.FileOf(Tables + code.ToUpperInvariant()) is null
        select new ContentFault(content.Files.FileOf("Locale")!, 0, $"{code} has no text table");

    internal static IEnumerable<ContentFault> Undrawable(TextTable table, HashSet<int> drawable, string file) =>
        from text in table.Texts
        from character in text.Value.EnumerateRunes().Distinct()
        where !drawable.Contains(character.Value)
        select new ContentFault(file, 0, $"no font has the character '{character}' (U+{character.Value:X4}) of '{text.Key}'");

    /// <summary>The game reads only the first entry of an id.</summary>
    private static IEnumerable<ContentFault> Repeated(string file) =>
        from text in XDocument.Load(file, LoadOptions.SetLineInfo).Descendants("string")
        group text by (string?)text.Attribute("name") into entries
        from again in entries.Skip(1)
        select new ContentFault(file, ((IXmlLineInfo)again).LineNumber, $"'{entries.Key}' stands in the table twice");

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

    internal static IEnumerable<ContentFault> Compare(TextTable table, TextTable english, string file)
    {
        foreach (string id in english.Texts.Keys.Where(id => table.TextOf(id).Length == 0))
            yield return new ContentFault(file, 0, $"'{id}' is missing");
        foreach (var (id, text) in table.Texts)
        {
            if (!english.Texts.TryGetValue(id, out string? original))
                yield return new ContentFault(file, 0, $"there is no English text '{id}'");
            else if (!PlaceholdersOf(text).SequenceEqual(PlaceholdersOf(original)))
                yield return new ContentFault(file, 0, $"'{id}' has other placeholders than in English");
        }
    }

    private static IEnumerable<string> PlaceholdersOf(string text) => Placeholder().Matches(text).Select(static m => m.Value).Order();

    [GeneratedRegex("#+(:#+)*|@@@")]
    private static partial Regex Placeholder();
}
