using System.Buffers.Binary;

namespace Tundrelle.Play.Checks;

/// <summary>Reads from a TrueType file which characters of the basic plane it can draw.</summary>
internal static class FontCharacters
{
    /// <summary>The character map that lists ranges of 16-bit characters.</summary>
    private const int SegmentFormat = 4;

    public static IEnumerable<int> Of(string file)
    {
        byte[] font = File.ReadAllBytes(file);
        int Short(int at) => BinaryPrimitives.ReadUInt16BigEndian(font.AsSpan(at));
        int Long(int at) => BinaryPrimitives.ReadInt32BigEndian(font.AsSpan(at));

        int maps = Long(Enumerable.Range(0, Short(4)).Select(static table => 12 + 16 * table).First(entry => font.AsSpan(entry).StartsWith("cmap"u8)) + 8);
        int map = Enumerable.Range(0, Short(maps + 2)).Select(index => maps + Long(maps + 8 + 8 * index)).First(start => Short(start) == SegmentFormat);

        // Four lists of equal length follow the header: last and first characters, shifts, and distances to a list of glyphs.
        int length = Short(map + 6);
        for (int last = map + 14; last < map + 14 + length; last += 2)
        {
            int first = last + length + 2, shift = first + length, distance = shift + length;
            for (int character = Short(first); character <= Short(last) && character < char.MaxValue; character++)
            {
                int glyph = Short(distance) == 0 ? (ushort)(character + Short(shift)) : Short(distance + Short(distance) + 2 * (character - Short(first)));
                if (glyph != 0)
                    yield return character;
            }
        }
    }
}
