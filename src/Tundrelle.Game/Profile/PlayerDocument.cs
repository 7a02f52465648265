using System.Xml.Linq;

namespace Tundrelle.Game.Profile;

/// <summary>
/// One of the player's documents. Every save leaves two equal files, so that a damaged one can be replaced by the other; what could
/// not be read is set aside and never overwritten.
/// </summary>
/// <param name="owner">The component with which the document lives.</param>
public sealed class PlayerDocument(Component owner, string fileName, string template)
{
    private readonly string _copyName = fileName + ".copy";
    private XDocument? _document;
    private bool _isChanged;

    /// <summary>The element around all entries; none when not even the template exists.</summary>
    public XElement? Root => _document?.Root;

    /// <summary>Reads the document, from its copy if need be; a new player gets the template.</summary>
    public void Open()
    {
        _document = Read(fileName);
        if (_document is not null)
            return;

        string? damaged = SetAside(fileName);
        _document = Read(_copyName);
        if (_document is not null)
        {
            owner.World.Log.Warn($"{fileName} was {(damaged is null ? "missing" : $"damaged (kept as {damaged})")}: its last good copy is used");
            Save();
            return;
        }

        string?[] kept = [damaged, SetAside(_copyName)];
        if (kept.Any(name => name is not null))
            owner.World.Log.Error($"{fileName} cannot be read (kept as {string.Join(", ", kept.Where(name => name is not null))}): it begins anew");
        Reset();
    }

    /// <summary>Begins again with the template.</summary>
    public void Reset()
    {
        _document = XMLParser.ParseXML(template, FileLocation.ApplicationResource);
        Save();
    }

    /// <summary>Saves the document with the next step: many changes at once cost no more than one.</summary>
    public void Save()
    {
        if (_isChanged)
            return;
        _isChanged = true;
        owner.Later(0, SaveNow);
    }

    /// <summary>Saves what has changed since the last step.</summary>
    public void SaveNow()
    {
        if (!_isChanged || _document is null)
            return;
        _isChanged = false;
        XMLParser.SaveXML(_document, fileName, doEncrypt: true, doSavePrefs: true);
        owner.World.Store.Write(_copyName, owner.World.Store.Read(fileName)!);
    }

    private static XDocument? Read(string name)
        => XMLParser.ParseXML(name, FileLocation.PersistantResource, isEncrypted: true) is { Root: not null } document ? document : null;

    /// <returns>The name under which the damaged file lies now; none when there was no file.</returns>
    private string? SetAside(string name)
    {
        if (!owner.World.Store.Exists(name) || owner.World.Store.Read(name) is not { } content)
            return null;
        int number = 1;
        while (owner.World.Store.Exists($"{name}.damaged-{number}"))
            number++;
        string aside = $"{name}.damaged-{number}";
        owner.World.Store.Write(aside, content);
        return aside;
    }
}
