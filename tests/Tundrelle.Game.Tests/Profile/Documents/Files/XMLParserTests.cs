using System.Text;
using System.Xml.Linq;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile;

public sealed class XMLParserTests
{
    private readonly World _world = new();
    private readonly XDocument _document = XDocument.Parse("<A><B value=\"é &amp; 1\" /></A>");

    [Fact]
    public void Texts_and_names_survive_the_cipher()
    {
        Assert.Equal("Größe 中 1", DataEncryptor.Decrypt(DataEncryptor.Encrypt("Größe 中 1")));
        Assert.Equal("Größe 中 1", DataEncryptor.DecryptBase64(DataEncryptor.EncryptBase64("Größe 中 1")));
        Assert.Equal("<A />", DataEncryptor.Decrypt("<A />"));

        var names = Enumerable.Range(1, 200).Select(level => DataEncryptor.GetEncryptedString($"Level-{level}.xml")).ToList();
        Assert.Contains(names, name => name.Contains('#'));
        Assert.DoesNotContain(names, name => name.Contains('/'));
        Assert.Equal(names[0], DataEncryptor.GetEncryptedString("Level-1.xml"));
    }

    [Fact]
    public void A_document_comes_back_enciphered_or_plain()
    {
        XMLParser.SaveXML(_document, "hidden.xml", doEncrypt: true, doSavePrefs: true);
        XMLParser.SaveXML(_document, "plain.xml", doEncrypt: false, doSavePrefs: false);

        Assert.DoesNotContain("value", Encoding.UTF8.GetString(_world.Store.Read("hidden.xml")!));
        foreach (string name in new[] { "hidden.xml", "plain.xml" })
            Assert.Equal(_document.ToString(), XMLParser.ParseXML(name, FileLocation.PersistantResource, isEncrypted: true)?.ToString());
        Assert.True(_world.Preferences.Has("hidden.xml-New"));
        Assert.False(_world.Preferences.Has("plain.xml-New"));
    }

    [Fact]
    public void Whatever_is_missing_or_damaged_is_no_document()
    {
        string enciphered = DataEncryptor.Encrypt(_document.ToString());
        string[] damaged = ["", "<A>", enciphered[..^4], Convert.ToBase64String(new byte[32]), DataEncryptor.Encrypt("<A>")];
        foreach (string text in damaged)
        {
            _world.Store.Write("damaged.xml", Encoding.UTF8.GetBytes(text));
            Assert.Null(XMLParser.ParseXML("damaged.xml", FileLocation.PersistantResource, isEncrypted: true));
        }
        Assert.Null(XMLParser.ParseXML("missing.xml", FileLocation.PersistantResource, isEncrypted: true));
        Assert.Null(XMLParser.ParseXML("DataFiles/Missing", FileLocation.ApplicationResource));

        XMLParser.SaveXML(null, "damaged.xml", doEncrypt: true, doSavePrefs: false);
        Assert.True(XMLParser.fileExists("damaged.xml", FileLocation.PersistantResource));
    }

    [Fact]
    public void Levels_of_later_episodes_have_a_folder_of_their_own()
    {
        XMLParser.SaveXML(_document, "a.xml", doEncrypt: true, doSavePrefs: false);
        Assert.False(XMLParser.fileExistsInDirectory("a.xml"));

        XMLParser.SaveXMLToPath(_document, "b.xml", XMLParser.EpisodeLevelsFolder, doEncrypt: true, doSavePrefs: false);
        Assert.True(XMLParser.fileExistsInDirectory("b.xml"));
        Assert.True(XMLParser.DirectoryExists("Episodelevels"));
        Assert.NotNull(XMLParser.ParseXML("b.xml", FileLocation.PersistantResource, isEncrypted: true, fromDirectory: true));

        XMLParser.deleteDirectory(XMLParser.EpisodeLevelsFolder);
        Assert.False(XMLParser.fileExistsInDirectory("b.xml"));
    }
}
