using System.Security.Cryptography;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Profile;

/// <summary>
/// Reads and writes the XML documents of the game. Reading never throws: a missing or damaged file gives null.
/// </summary>
public static class XMLParser
{
    /// <summary>More than any file of the game needs. A saved document is indented, so thousands of levels would take gigabytes.</summary>
    private const int DeepestElement = 32;

    /// <summary>The folder with the levels of episodes that came after the release.</summary>
    public static string EpisodeLevelsFolder => DataEncryptor.GetEncryptedString("Episodelevels");

    private static IStore Store => World.Current.Store;

    /// <param name="isEncrypted">The file is enciphered; a plain one is read as well.</param>
    /// <param name="fromDirectory">The file lies in <see cref="EpisodeLevelsFolder"/>.</param>
    public static XDocument? ParseXML(string path, FileLocation location, bool isEncrypted = false, bool fromDirectory = false)
    {
        try
        {
            return ReadText(path, location, isEncrypted, fromDirectory) is { } text ? XDocument.Parse(text) : null;
        }
        catch (XmlException)
        {
            return null;
        }
    }

    /// <summary>Parses a document that may come from anywhere.</summary>
    /// <exception cref="XmlException">Also for a document type, and for elements that are nested too deeply.</exception>
    public static XDocument ParseForeign(string text, LoadOptions options = LoadOptions.None)
    {
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit };
        using (var test = XmlReader.Create(new StringReader(text), settings))
        {
            while (test.Read())
            {
                if (test.Depth > DeepestElement && test is IXmlLineInfo place)
                    throw new XmlException($"the elements are nested more than {DeepestElement} deep", null, place.LineNumber, place.LinePosition);
            }
        }
        using var reader = XmlReader.Create(new StringReader(text), settings);
        return XDocument.Load(reader, options);
    }

    /// <summary>The text of a document, for callers with their own parser.</summary>
    public static string? ReadText(string path, FileLocation location, bool isEncrypted = false, bool fromDirectory = false)
    {
        if (location == FileLocation.ApplicationResource)
            return World.Current.Content.Files.ReadText(path);
        return ReadStored(Store, fromDirectory ? InEpisodeLevels(path) : path, isEncrypted) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;
    }

    /// <summary>The plain bytes of a file in the data folder; null when it is missing or cannot be read or deciphered.</summary>
    internal static ArraySegment<byte>? ReadStored(IStore store, string name, bool isEncrypted)
    {
        try
        {
            if (store.Read(name) is not { } bytes)
                return null;
            return isEncrypted ? DataEncryptor.Decrypt(bytes) : bytes;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
        {
            return null;
        }
    }

    /// <param name="doSavePrefs">Notes the time of writing in the preferences.</param>
    public static void SaveXML(XDocument? document, string fileName, bool doEncrypt, bool doSavePrefs)
        => Save(document, fileName, doEncrypt, doSavePrefs, Store.Write);

    internal static void NoteWriteTime(string fileName)
        => World.Current.Preferences.SetString(fileName + "-New", StoredTime.Write(StoredTime.LocalNow));

    /// <summary>Like <see cref="SaveXML"/> for a download, which may go into a subfolder of the data folder.</summary>
    public static void SaveXMLToPath(XDocument? document, string fileName, string? directoryName, bool doEncrypt, bool doSavePrefs)
        => Save(document, string.IsNullOrEmpty(directoryName) ? fileName : $"{directoryName}/{fileName}", doEncrypt, doSavePrefs, DownloadedFiles.Write);

    /// <summary>Always true for a shipped resource.</summary>
    public static bool fileExists(string path, FileLocation location)
        => location == FileLocation.ApplicationResource || (location == FileLocation.PersistantResource && Store.Exists(path));

    [Dormant("ParseXML gives null for a missing file")]
    public static bool fileExistsInDirectory(string path) => Store.Exists(InEpisodeLevels(path));

    /// <param name="directoryName">The plain name of a folder whose name is stored enciphered.</param>
    [Dormant("nothing asks for a folder")]
    public static bool DirectoryExists(string? directoryName)
        => !string.IsNullOrEmpty(directoryName) && Store.List(DataEncryptor.GetEncryptedString(directoryName)).Count > 0;

    /// <param name="directoryName">The folder's name as it is stored.</param>
    [Dormant("DownloadedFiles deletes the downloads")]
    public static void deleteDirectory(string? directoryName)
    {
        if (!string.IsNullOrEmpty(directoryName))
            Store.DeleteFolder(directoryName);
    }

    private static void Save(XDocument? document, string fileName, bool doEncrypt, bool doSavePrefs, Action<string, byte[]> write)
    {
        if (document is null)
            return;
        string text = document.ToString();
        write(fileName, Encoding.UTF8.GetBytes(doEncrypt ? DataEncryptor.Encrypt(text) : text));
        if (doSavePrefs)
            NoteWriteTime(fileName);
    }

    private static string InEpisodeLevels(string path) => $"{EpisodeLevelsFolder}/{path}";
}
