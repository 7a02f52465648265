namespace Tundrelle.Engine.Pictures;

/// <summary>
/// All pictures that ship with the game, by case-sensitive name. Immutable, so all worlds share one.
/// </summary>
public sealed class PictureIndex
{
    private readonly Dictionary<string, Picture> _byId = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Picture> _byName = new(StringComparer.Ordinal);
    private readonly Dictionary<(string Set, string Name), Picture> _bySet = [];

    /// <param name="pictures">If several have the same name, the first one wins.</param>
    public PictureIndex(params IEnumerable<Picture> pictures)
    {
        All = [.. pictures];
        foreach (var picture in All)
        {
            _byId.TryAdd(picture.Id, picture);
            _byName.TryAdd(picture.Name, picture);
            _bySet.TryAdd((picture.Set, picture.Name), picture);
        }
    }

    /// <summary>Knows only the placeholder.</summary>
    public static PictureIndex Empty { get; } = new();

    /// <summary>Reads the sheets that were built into a folder; without the folder there are none.</summary>
    public static PictureIndex Read(string folder) =>
        Directory.Exists(folder)
            ? new PictureIndex(Directory.GetFiles(folder, "index.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal).SelectMany(SheetReader.Read))
            : Empty;

    /// <summary>Sheet by sheet, and within a sheet by set and name.</summary>
    public IReadOnlyList<Picture> All { get; }

    /// <summary>The placeholder for a picture that does not exist.</summary>
    public Picture Missing => MissingPicture.Picture;

    /// <summary>Finds "set/name", or a bare name: in the near set first, then in any set.</summary>
    public Picture? Find(string name, string? nearSet = null)
    {
        if (nearSet is not null && _bySet.TryGetValue((nearSet, name), out var near))
            return near;
        return _byId.GetValueOrDefault(name) ?? _byName.GetValueOrDefault(name);
    }
}
