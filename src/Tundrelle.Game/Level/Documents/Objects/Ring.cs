namespace Tundrelle.Game.Level.Documents;

/// <summary>One piece of a ring: the colour it collects and how many of it.</summary>
public readonly record struct RingPiece(int Color, int Count);

/// <summary>An ice cake or a big bomb, which collects candies of several colours.</summary>
public sealed record Ring(Placement Place, IReadOnlyList<RingPiece> Pieces)
{
    private const char NextRing = ';';

    internal static IReadOnlyList<Ring> ReadAll(LevelSource source, string family)
    {
        var names = PlacementNames.Of(family);
        string colorName = family + "ColourId", countName = family + "ColourCount";
        var places = Placement.ReadAll(source, names);
        var colors = source.Partner(names.Row, places.Count, colorName, source.Items(colorName, NextRing));
        var counts = source.Partner(names.Row, places.Count, countName, source.Items(countName, NextRing));

        var rings = new List<Ring>();
        for (int slot = 0; slot < places.Count; slot++)
        {
            if (places[slot] is not { } place)
                continue;
            var ringColors = source.Numbers(colorName, colors[slot], ',', 1, Candy.Colors);
            var ringCounts = source.Numbers(countName, counts[slot], ',', 0);
            if (ringColors.Count != ringCounts.Count)
                throw source.Fault(countName, $"group {slot + 1}: {ringCounts.Count} counts for {ringColors.Count} colours");
            rings.Add(new(place, [.. ringColors.Zip(ringCounts, (color, count) => new RingPiece(color, count))]));
        }
        return rings;
    }

    internal static void WriteAll(LevelTarget target, string family, IReadOnlyList<Ring> rings)
    {
        Placement.WriteAll(target, PlacementNames.Of(family), rings.Select(ring => ring.Place));
        target.List(family + "ColourId", rings.Select(ring => LevelTarget.Join(ring.Pieces.Select(piece => piece.Color))), NextRing);
        target.List(family + "ColourCount", rings.Select(ring => LevelTarget.Join(ring.Pieces.Select(piece => piece.Count))), NextRing);
    }
}
