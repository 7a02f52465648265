using System.Globalization;
using System.IO.Enumeration;
using System.Numerics;

namespace Tundrelle.Content.Art;

/// <summary>What a picture's file does not say itself.</summary>
/// <param name="Scale">Pixels a unit.</param>
/// <param name="Margins">Left, top, right and bottom edge that keep their size when the picture is stretched.</param>
/// <param name="Pivot">The point it turns about, if it is not the one that the file names or the centre.</param>
internal readonly record struct PictureSettings(float Scale, Vector4 Margins, Vector2? Pivot);

/// <summary>
/// The file sheet.txt of a sheet folder: lines such as <c>btn_*: margins 60 0 60 0; scale 1.5</c>. What stands before
/// the colon is a picture's name, or set and name, with * for any text; later lines win. # begins a remark.
/// </summary>
internal sealed class SheetSettings
{
    private static readonly PictureSettings Plain = new(1, Vector4.Zero, null);

    private readonly List<(string Pattern, Func<PictureSettings, PictureSettings> Change)> lines = [];

    public int Faults { get; private set; }

    public static SheetSettings Read(string path)
    {
        var settings = new SheetSettings();
        if (!File.Exists(path))
            return settings;
        foreach (var (index, line) in File.ReadLines(path).Index())
        {
            try
            {
                settings.Add(line.Split('#')[0].Trim());
            }
            catch (FormatException fault)
            {
                Fault.Report(path, index + 1, fault.Message);
                settings.Faults++;
            }
        }
        return settings;
    }

    /// <summary>The settings of a picture; the id is its set and name.</summary>
    public PictureSettings Of(string id)
    {
        var name = id[(id.LastIndexOf('/') + 1)..];
        return lines.Where(line => FileSystemName.MatchesSimpleExpression(line.Pattern, line.Pattern.Contains('/') ? id : name, ignoreCase: false))
            .Aggregate(Plain, (settings, line) => line.Change(settings));
    }

    private void Add(string line)
    {
        if (line == "")
            return;
        if (line.Split(':') is not [var pattern, var changes])
            throw new FormatException("expected \"name: margins 60 0 60 0; scale 1; pivot 64 64\"");
        foreach (var change in changes.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            lines.Add((pattern.Trim(), Change(change.Split(' ', StringSplitOptions.RemoveEmptyEntries))));
    }

    private static Func<PictureSettings, PictureSettings> Change(string[] words)
    {
        var numbers = words[1..].Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
        return (words[0], numbers) switch
        {
            ("scale", [> 0 and var scale]) => settings => settings with { Scale = scale },
            ("margins", [var all]) => settings => settings with { Margins = new Vector4(all) },
            ("margins", [var left, var top, var right, var bottom]) => settings => settings with { Margins = new Vector4(left, top, right, bottom) },
            ("pivot", [var x, var y]) => settings => settings with { Pivot = new Vector2(x, y) },
            _ => throw new FormatException($"\"{string.Join(' ', words)}\" is none of: scale N, margins N, margins L T R B, pivot X Y"),
        };
    }
}
