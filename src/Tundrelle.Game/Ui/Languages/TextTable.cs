using System.Xml;
using System.Xml.Linq;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>
/// The texts of one language: "string" elements at any depth, each with its id in "name". The first entry of an id
/// wins, even when it is empty.
/// </summary>
public sealed class TextTable
{
    private readonly Dictionary<string, string> _texts = new(StringComparer.Ordinal);
    private readonly Dictionary<string, string> _ids = new(StringComparer.OrdinalIgnoreCase);

    private TextTable() { }

    public IReadOnlyDictionary<string, string> Texts => _texts;

    /// <exception cref="FormatException">The file is no well-formed XML document, or a text has no id.</exception>
    public static TextTable Read(string content, string file)
    {
        var table = new TextTable();
        try
        {
            foreach (var text in XDocument.Parse(content).Descendants("string"))
            {
                string id = (string?)text.Attribute("name") ?? throw new FormatException($"{file}: the text '{text.Value}' has no name.");
                if (table._texts.TryAdd(id, text.Value))
                    table._ids.TryAdd(text.Value, id);
            }
        }
        catch (XmlException error)
        {
            throw new FormatException($"{file}: {error.Message}", error);
        }
        return table;
    }

    /// <summary>An empty text when there is none.</summary>
    public string TextOf(string id) => _texts.GetValueOrDefault(id, "");

    /// <summary>The id of a text, whatever its case; empty when there is none.</summary>
    public string IdOf(string text) => text.Length == 0 ? "" : _ids.GetValueOrDefault(text, "");
}
