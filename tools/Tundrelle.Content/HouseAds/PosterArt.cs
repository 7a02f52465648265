using System.Text;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Tundrelle.Content.Art;

namespace Tundrelle.Content.HouseAds;

/// <summary>Drawings from art/ and the title font, for painting at any size.</summary>
internal sealed class PosterArt
{
    private readonly Dictionary<string, (string Svg, Lazy<SKSvg> Drawing)> _drawings;
    private readonly Lazy<SKTypeface> _font;

    /// <param name="names">Paths below art/, without the extension.</param>
    public PosterArt(string content, IEnumerable<string> names)
    {
        var variants = new SvgVariants(content);
        _font = new(() => SKTypeface.FromFile(Path.Combine(content, "fonts", "Nunito-Black.ttf")));
        _drawings = names.Distinct().ToDictionary(name => name, name =>
        {
            string svg = Encoding.UTF8.GetString(variants.Expand(name, Path.Combine(content, "art", name + ".svg")).First().Svg);
            return (svg, new Lazy<SKSvg>(() => SKSvg.CreateFromSvg(name.StartsWith("avatars/", StringComparison.Ordinal) ? WithoutTile(svg) : svg)));
        });
    }

    /// <summary>The text of all drawings, to tell whether one has changed.</summary>
    public string Sources => string.Concat(_drawings.Values.Select(drawing => drawing.Svg));

    public SKTypeface Font => _font.Value;

    public SKPicture this[string name] => _drawings[name].Drawing.Value.Picture!;

    /// <summary>An avatar is a tile, a clipped group of rays and figure, and a border. This keeps the figure.</summary>
    private static string WithoutTile(string avatar)
    {
        var root = XElement.Parse(avatar);
        var space = root.Name.Namespace;
        root.Elements(space + "use").Remove();
        var group = root.Element(space + "g")!;
        group.SetAttributeValue("clip-path", null);
        group.Elements().First().Remove();
        return root.ToString();
    }
}
