using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Tundrelle.Content.Videos;

/// <summary>A picture or a group of a video, with its motion.</summary>
/// <param name="From">The time in its parent at which it appears and its own time begins.</param>
/// <param name="To">The time in its parent at which it disappears.</param>
internal sealed record VideoLayer(
    string? Picture, SKColor? Color, float From, float To, Track Place, Track Scale, Track Turn, Track Alpha, IReadOnlyList<VideoLayer> Children)
{
    public IEnumerable<string> PictureNames => Children.SelectMany(static child => child.PictureNames).Concat(Picture is null ? [] : [Picture]);
}

/// <summary>The source of a video; content/videos/README.md describes the format.</summary>
internal sealed record VideoScript(int Width, int Height, float Seconds, SKColor[] Backdrop, IReadOnlyList<VideoLayer> Layers)
{
    private static readonly string[] s_layerAttributes = ["name", "color", "from", "to", "at", "scale", "turn", "alpha"];

    public IEnumerable<string> PictureNames => Layers.SelectMany(static layer => layer.PictureNames).Distinct();

    /// <exception cref="XmlException">The script has a fault, in the line that the exception names.</exception>
    public static VideoScript Read(string text, Func<string, bool> hasPicture)
    {
        var root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        return At(root, () =>
        {
            var size = new Track(Value(root, "size", "512")).At(0);
            float seconds = Track.Number(Value(root, "seconds", "5"));
            if (size.X < 1 || size.Y < 1 || seconds <= 0)
                throw new FormatException("size and seconds should be positive");
            SKColor[] backdrop = [.. Value(root, "backdrop", "#000000").Split(' ').Select(ReadColor)];
            return new VideoScript((int)size.X, (int)size.Y, seconds, backdrop, ReadLayers(root, hasPicture));
        });
    }

    private static VideoLayer[] ReadLayers(XElement parent, Func<string, bool> hasPicture)
        => [.. parent.Elements().Select(element => At(element, () => ReadLayer(element, hasPicture)))];

    private static VideoLayer ReadLayer(XElement element, Func<string, bool> hasPicture)
    {
        string? picture = element.Name.LocalName switch
        {
            "picture" => Value(element, "name", ""),
            "group" => null,
            var other => throw new FormatException($"<{other}> should be <picture> or <group>"),
        };
        if (picture is not null && !hasPicture(picture))
            throw new FormatException($"no picture is called '{picture}'");
        if (element.Attributes().FirstOrDefault(static attribute => !s_layerAttributes.Contains(attribute.Name.LocalName)) is { } unknown)
            throw new FormatException($"there is no attribute '{unknown.Name}'");
        return new VideoLayer(
            picture, element.Attribute("color") is { } color ? ReadColor(color.Value) : null,
            Track.Number(Value(element, "from", "0")), Track.Number(Value(element, "to", "Infinity")),
            new Track(Value(element, "at", "0")), new Track(Value(element, "scale", "1")),
            new Track(Value(element, "turn", "0")), new Track(Value(element, "alpha", "1")), ReadLayers(element, hasPicture));
    }

    private static string Value(XElement element, string attribute, string otherwise) => element.Attribute(attribute)?.Value ?? otherwise;

    private static SKColor ReadColor(string text) => SKColor.TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    private static T At<T>(XElement element, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException fault)
        {
            throw new XmlException(fault.Message, null, ((IXmlLineInfo)element).LineNumber, 1);
        }
    }
}
