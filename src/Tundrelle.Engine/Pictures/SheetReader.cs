using System.Globalization;
using System.Numerics;

namespace Tundrelle.Engine.Pictures;

/// <summary>
/// Reads the index of a built sheet: lines of fields with tabs between. "page", file, width and height describe a texture;
/// all other lines are pictures.
/// </summary>
internal static class SheetReader
{
    public static IEnumerable<Picture> Read(string index)
    {
        string folder = Path.GetDirectoryName(index)!;
        var pages = new List<PicturePage>();
        foreach (string line in File.ReadLines(index).Where(line => !line.StartsWith('#')))
        {
            string[] fields = line.Split('\t');
            if (fields[0] == "page")
                pages.Add(new PicturePage(Path.Combine(folder, fields[1]), Whole(fields[2]), Whole(fields[3])));
            else
                yield return Picture(fields[0], pages, [.. fields.Skip(1).Select(Number)]);
        }
    }

    private static Picture Picture(string id, List<PicturePage> pages, float[] numbers)
    {
        var size = new Vector2(numbers[9], numbers[10]);
        int slash = id.LastIndexOf('/');
        return new Picture(id[..slash], id[(slash + 1)..])
        {
            Page = pages[(int)numbers[0]],
            Source = new PixelArea((int)numbers[1], (int)numbers[2], (int)numbers[3], (int)numbers[4]),
            DrawnSize = new Vector2(numbers[7], numbers[8]),
            Offset = new Vector2(numbers[5], numbers[6]),
            Size = size,
            Pivot = new Vector2(numbers[11] / size.X, 1 - numbers[12] / size.Y),
            Margins = new Margins(numbers[13], numbers[14], numbers[15], numbers[16]),
        };
    }

    private static int Whole(string field) => int.Parse(field, CultureInfo.InvariantCulture);

    private static float Number(string field) => float.Parse(field, CultureInfo.InvariantCulture);
}
