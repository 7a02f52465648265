using System.Collections.Immutable;
using System.Text;
using System.Xml;

namespace Tundrelle.Game.Profile.Documents;

/// <summary>A snapshot of a player document, and its XML form: a root whose children carry their data in attributes only.</summary>
internal sealed record DocumentContent(string RootName, IReadOnlyList<DocumentEntry> Entries)
{
    /// <summary>A few more bytes than a level's record takes, so that the stream of thousands does not grow.</summary>
    private const int UsualEntry = 800;

    /// <returns>Null when the XML is not well-formed.</returns>
    public static DocumentContent? Read(ArraySegment<byte> utf8)
    {
        try
        {
            using var stream = new MemoryStream(utf8.Array!, utf8.Offset, utf8.Count);
            using var xml = XmlReader.Create(stream, new() { IgnoreWhitespace = true, CheckCharacters = false });
            xml.MoveToContent();
            string root = xml.LocalName;
            var entries = new List<DocumentEntry>();
            while (xml.Read())
            {
                if (xml is { NodeType: XmlNodeType.Element, Depth: 1 })
                    entries.Add(ReadEntry(xml));
            }
            return new(root, entries);
        }
        catch (XmlException)
        {
            return null;
        }
    }

    public ReadOnlySpan<byte> Write()
    {
        var stream = new MemoryStream(Entries.Count * UsualEntry);
        var settings = new XmlWriterSettings { Indent = true, OmitXmlDeclaration = true, CheckCharacters = false, Encoding = new UTF8Encoding(false) };
        using (var xml = XmlWriter.Create(stream, settings))
        {
            xml.WriteStartElement(RootName);
            foreach (var entry in Entries)
            {
                xml.WriteStartElement(entry.Name);
                foreach (var (name, value) in entry.Attributes)
                    xml.WriteAttributeString(name, value);
                xml.WriteEndElement();
            }
            xml.WriteEndElement();
        }
        return stream.GetBuffer().AsSpan(0, (int)stream.Length);
    }

    private static DocumentEntry ReadEntry(XmlReader xml)
    {
        string name = xml.LocalName;
        var attributes = ImmutableArray.CreateBuilder<(string, string)>(xml.AttributeCount);
        while (xml.MoveToNextAttribute())
        {
            if (xml.NamespaceURI.Length == 0)
                attributes.Add((xml.LocalName, Pooled(xml.Value)));
        }
        return new(name, attributes.DrainToImmutable());
    }

    /// <summary>Most values of a level document are one of these; sharing them spares the collector 100,000 strings.</summary>
    private static string Pooled(string value) => value switch
    {
        "0" => "0",
        "1" => "1",
        "0_0" => "0_0",
        _ => value,
    };
}
