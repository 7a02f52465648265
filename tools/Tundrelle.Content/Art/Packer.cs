namespace Tundrelle.Content.Art;

/// <summary>The page and position of a packed rectangle.</summary>
internal readonly record struct Place(int Page, int X, int Y);

/// <summary>Packs rectangles tightly, on several pages if one is too small.</summary>
internal sealed class Packer
{
    public const int MaxPageSize = 4096;

    /// <summary>A picture of this many pixels gets its own page, so that a backdrop can be loaded alone.</summary>
    private const int LargeArea = 800 * 1000;

    private const int WidthStep = 256;

    private readonly List<(int Width, int Height)> _pages = [];
    private readonly Place[] _places;

    /// <summary>The sizes of the pages.</summary>
    public IReadOnlyList<(int Width, int Height)> Pages => _pages;

    /// <summary>The places of the rectangles, in the order in which they were given.</summary>
    public IReadOnlyList<Place> Places => _places;

    /// <summary>Packs rectangles, none of them larger than a page. The same sizes always give the same places.</summary>
    public Packer(IReadOnlyList<(int Width, int Height)> sizes)
    {
        _places = new Place[sizes.Count];
        var large = Enumerable.Range(0, sizes.Count).ToLookup(i => sizes[i].Width * sizes[i].Height >= LargeArea);
        foreach (int i in large[true])
        {
            _places[i] = new Place(_pages.Count, 0, 0);
            _pages.Add(sizes[i]);
        }
        var rest = large[false].OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ToList();
        while (rest.Count > 0)
            rest = FillPage(sizes, rest);
    }

    /// <summary>Fills one more page and returns the rectangles that did not fit.</summary>
    private List<int> FillPage(IReadOnlyList<(int Width, int Height)> sizes, List<int> items)
    {
        int width = SmallestWidth(sizes, items);
        var page = new Skyline(width, MaxPageSize);
        var rest = new List<int>();
        foreach (int item in items)
        {
            if (page.Place(sizes[item].Width, sizes[item].Height) is { } place)
                _places[item] = new Place(_pages.Count, place.X, place.Y);
            else
                rest.Add(item);
        }
        _pages.Add((width, page.Height));
        return rest;
    }

    /// <summary>The page width that wastes least, or the largest if no page holds everything.</summary>
    private static int SmallestWidth(IReadOnlyList<(int Width, int Height)> sizes, List<int> items)
    {
        var (bestWidth, bestArea) = (MaxPageSize, int.MaxValue);
        for (int width = WidthStep; width <= MaxPageSize; width += WidthStep)
        {
            var page = new Skyline(width, MaxPageSize);
            if (items.All(item => page.Place(sizes[item].Width, sizes[item].Height) is not null) && width * page.Height < bestArea)
                (bestWidth, bestArea) = (width, width * page.Height);
        }
        return bestWidth;
    }
}
