namespace Tundrelle.Engine.Pictures;

/// <summary>
/// All pictures of the game by name. Names are case-sensitive. It never changes while a program runs, so all worlds share
/// one.
/// </summary>
public sealed class PictureIndex
{
    private readonly Dictionary<string, Picture> _byId = [];
    private readonly Dictionary<string, Picture> _byName = [];
    private readonly Dictionary<(string Set, string Name), Picture> _bySet = [];

    /// <summary>Knows only the placeholder.</summary>
    public static PictureIndex Empty { get; } = new([]);

    /// <param name="pictures">Of pictures with the same bare name, the first is found by it.</param>
    public PictureIndex(IEnumerable<Picture> pictures)
    {
        All = [.. pictures, Missing];
        Pages = All.Select(picture => picture.Page).Distinct().ToArray();
        foreach (var picture in All)
        {
            _byId.Add(picture.Id, picture);
            _byName.TryAdd(picture.Name, picture);
            _bySet.Add((picture.Set, picture.Name), picture);
        }
    }

    /// <summary>Reads the sheets that the build left in a folder; none if there is no such folder.</summary>
    public static PictureIndex Read(string folder) =>
        Directory.Exists(folder)
            ? new PictureIndex(Directory.GetDirectories(folder).Order(StringComparer.Ordinal).SelectMany(SheetReader.Read))
            : Empty;

    /// <summary>Sheet by sheet, and within a sheet by id.</summary>
    public IReadOnlyList<Picture> All { get; }

    /// <summary>The textures that hold the pictures.</summary>
    public IReadOnlyList<PicturePage> Pages { get; }

    /// <summary>The placeholder for a picture that does not exist.</summary>
    public Picture Missing => MissingPicture.Picture;

    /// <summary>Finds a picture by set and name ("candies/Candy_1") or by its bare name.</summary>
    public Picture? Find(string name) => _byId.GetValueOrDefault(name) ?? _byName.GetValueOrDefault(name);

    /// <summary>Finds a picture that replaces another: its set is searched first.</summary>
    public Picture? Find(string name, string nearSet) => _bySet.GetValueOrDefault((nearSet, name)) ?? Find(name);
}
