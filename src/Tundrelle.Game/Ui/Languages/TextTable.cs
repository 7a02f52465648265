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
    private readonly Dictionary<string, float> _scales = new(StringComparer.Ordinal);

    private TextTable() { }

    public IReadOnlyDictionary<string, string> Texts => _texts;

    /// <exception cref="FormatException">The file is not a well-formed XML document, or a text has no id.</exception>
    public static TextTable Read(string content, string file)
    {
        var table = new TextTable();
        try
        {
            foreach (var text in XDocument.Parse(content).Descendants("string"))
            {
                string id = (string?)text.Attribute("name") ?? throw new FormatException($"{file}: the text '{text.Value}' has no name.");
                if (!table._texts.TryAdd(id, text.Value))
                    continue;
                table._ids.TryAdd(text.Value, id);
                if ((float?)text.Attribute("ScaleFactor") is { } scale)
                    table._scales[id] = scale;
            }
        }
        catch (XmlException error)
        {
            throw new FormatException($"{file}: {error.Message}", error);
        }
        return table;
    }

    /// <summary>Reads the table of a language, which is null when the game has none. A malformed one is logged and gives false.</summary>
    public static bool TryLoad(World world, string code, out TextTable? table)
    {
        try
        {
            table = world.Content.Files.Parsed($"Locales/strings-{code.ToUpperInvariant()}", Read);
            return true;
        }
        catch (FormatException error)
        {
            world.Log.Error(error.Message);
            table = null;
            return false;
        }
    }

    /// <summary>The entry's attribute "ScaleFactor", or 1.</summary>
    public float ScaleFactorOf(string id) => _scales.GetValueOrDefault(id, 1);

    /// <summary>An empty text when there is none.</summary>
    public string TextOf(string id) => _texts.GetValueOrDefault(id, "");

    /// <summary>The id of a text, whatever its case; empty when there is none.</summary>
    public string IdOf(string text) => text.Length == 0 ? "" : _ids.GetValueOrDefault(text, "");
}
