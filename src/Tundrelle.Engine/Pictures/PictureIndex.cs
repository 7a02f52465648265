namespace Tundrelle.Engine.Pictures;

/// <summary>All pictures that ship with the game, by name. It never changes while a program runs.</summary>
public sealed class PictureIndex
{
    private readonly Dictionary<string, Picture> _byId = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Picture> _byName = new(StringComparer.Ordinal);

    public PictureIndex(params IEnumerable<Picture> pictures)
    {
        foreach (var picture in pictures)
        {
            _byId.TryAdd(picture.Id, picture);
            _byName.TryAdd(picture.Name, picture);
        }
    }

    public static PictureIndex Empty { get; } = new();

    public IReadOnlyCollection<Picture> All => _byId.Values;

    /// <summary>Finds "set/name", or a bare name: in the near set first, then the first picture so called.</summary>
    public Picture? Find(string name, string? nearSet = null)
    {
        if (nearSet is not null && _byId.TryGetValue($"{nearSet}/{name}", out var near))
            return near;
        return _byId.GetValueOrDefault(name) ?? _byName.GetValueOrDefault(name);
    }
}
