using System.Globalization;
using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>Reads the index of a built sheet: one picture per line, with tabs between its fields.</summary>
internal static class SheetReader
{
    public static IEnumerable<Picture> Read(string index)
    {
        string file = Path.Combine(Path.GetDirectoryName(index)!, "pixels");
        var pixels = new Dictionary<long, PicturePixels>();
        foreach (string line in File.ReadLines(index).Where(line => !line.StartsWith('#')))
        {
            string[] fields = line.Split('\t');
            long start = long.Parse(fields[1], CultureInfo.InvariantCulture);
            if (!pixels.TryGetValue(start, out var own))
                pixels[start] = own = new PicturePixels(Whole(fields[2]), Whole(fields[3]), file, start);
            yield return Picture(fields[0], own, [.. fields.Skip(4).Select(Number)]);
        }
    }

    private static Picture Picture(string id, PicturePixels pixels, float[] numbers)
    {
        var size = new Vector2(numbers[4], numbers[5]);
        int slash = id.LastIndexOf('/');
        return new Picture(id[..slash], id[(slash + 1)..])
        {
            Pixels = pixels,
            Offset = new Vector2(numbers[0], numbers[1]),
            DrawnSize = new Vector2(numbers[2], numbers[3]),
            Size = size,
            Pivot = new Vector2(numbers[6] / size.X, 1 - numbers[7] / size.Y),
            Margins = new Margins(numbers[8], numbers[9], numbers[10], numbers[11]),
        };
    }

    private static int Whole(string field) => int.Parse(field, CultureInfo.InvariantCulture);

    private static float Number(string field) => float.Parse(field, CultureInfo.InvariantCulture);
}
