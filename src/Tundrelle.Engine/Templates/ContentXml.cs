using System.Xml;
using System.Xml.Linq;

namespace Tundrelle.Engine.Templates;

/// <summary>Reads XML files so that faults in them can be named with their lines.</summary>
internal static class ContentXml
{
    /// <summary>The file's top element, or null with a fault.</summary>
    public static XElement? Load(string file, List<ContentFault> faults)
    {
        try
        {
            return XDocument.Load(file, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            faults.Add(new ContentFault(file, error.LineNumber, error.Message));
            return null;
        }
    }

    public static int LineOf(this XObject part) => ((IXmlLineInfo)part).LineNumber;
}
