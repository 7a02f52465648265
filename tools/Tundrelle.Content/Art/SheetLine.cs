using System.Globalization;
using System.IO.Enumeration;
using System.Numerics;

namespace Tundrelle.Content.Art;

/// <summary>
/// A line of a sheet's settings. <c>btn_*: margins 60 0 60 0; scale 1.5</c> changes all pictures so called; a name may have its
/// set before it, and * stands for any text. <c>sky: same land_1</c> gives a picture a second name.
/// </summary>
internal sealed class SheetLine
{
    private const string Same = "same ";

    private readonly List<Func<PictureSettings, PictureSettings>> _changes = [];

    /// <exception cref="FormatException">The line has a fault.</exception>
    public SheetLine(int number, string text)
    {
        Number = number;
        if (text.Split(':', StringSplitOptions.TrimEntries) is not [var name, var settings])
            throw new FormatException("expected \"name: setting; setting\"");
        Name = name;
        foreach (string setting in settings.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (setting.StartsWith(Same, StringComparison.Ordinal))
                Original = setting[Same.Length..].Trim();
            else
                _changes.Add(Change(setting));
        }
    }

    public int Number { get; }

    public string Name { get; }

    /// <summary>The picture that this line gives a second name, if it does.</summary>
    public string? Original { get; }

    public bool IsAbout(string id) => Original is null && IsCalled(id, Name);

    /// <summary>Whether a picture's set and name fit a name, with or without a set.</summary>
    public static bool IsCalled(string id, string name)
        => FileSystemName.MatchesSimpleExpression(name, name.Contains('/') ? id : id[(id.LastIndexOf('/') + 1)..], ignoreCase: false);

    public PictureSettings Apply(PictureSettings settings) => _changes.Aggregate(settings, (changed, change) => change(changed));

    private static Func<PictureSettings, PictureSettings> Change(string setting)
    {
        string[] words = setting.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = [.. words.Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
        return (words[0], numbers) switch
        {
            ("scale", [> 0 and var scale]) => settings => settings with { Scale = scale },
            ("margins", [var all]) => settings => settings with { Margins = new Vector4(all) },
            ("margins", [var left, var top, var right, var bottom]) => settings => settings with { Margins = new Vector4(left, top, right, bottom) },
            ("pivot", [var x, var y]) => settings => settings with { Pivot = new Vector2(x, y) },
            _ => throw new FormatException($"\"{setting}\" is none of: scale N, margins N, margins L T R B, pivot X Y, same NAME"),
        };
    }
}
