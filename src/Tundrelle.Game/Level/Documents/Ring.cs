namespace Tundrelle.Game.Level.Documents;

/// <summary>One piece of a ring: the colour it collects and how many of it.</summary>
public readonly record struct RingPiece(int Colour, int Count);

/// <summary>An ice cake or a big bomb, which collects candies of several colours.</summary>
public sealed record Ring(Placement Place, IReadOnlyList<RingPiece> Pieces)
{
    private const char NextRing = ';';

    internal static IReadOnlyList<Ring> ReadAll(LevelSource source, string family)
    {
        var names = PlacementNames.Of(family);
        string colourName = family + "ColourId", countName = family + "ColourCount";
        var places = Placement.ReadAll(source, names);
        var colours = source.Partner(names.Row, places.Count, colourName, source.Items(colourName, NextRing));
        var counts = source.Partner(names.Row, places.Count, countName, source.Items(countName, NextRing));

        var rings = new List<Ring>();
        for (int slot = 0; slot < places.Count; slot++)
        {
            if (places[slot] is not { } place)
                continue;
            var ringColours = source.Numbers(colourName, colours[slot], ',', 1, ColourOdds.Colours);
            var ringCounts = source.Numbers(countName, counts[slot], ',', 0);
            if (ringColours.Count != ringCounts.Count)
                throw source.Fault(countName, $"group {slot + 1}: {ringCounts.Count} counts for {ringColours.Count} colours");
            rings.Add(new(place, [.. ringColours.Zip(ringCounts, (colour, count) => new RingPiece(colour, count))]));
        }
        return rings;
    }

    internal static void WriteAll(LevelTarget target, string family, IReadOnlyList<Ring> rings)
    {
        Placement.WriteAll(target, PlacementNames.Of(family), rings.Select(ring => ring.Place));
        target.List(family + "ColourId", rings.Select(ring => LevelTarget.Join(ring.Pieces.Select(piece => piece.Colour))), NextRing);
        target.List(family + "ColourCount", rings.Select(ring => LevelTarget.Join(ring.Pieces.Select(piece => piece.Count))), NextRing);
    }
}
