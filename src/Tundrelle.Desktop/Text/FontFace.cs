using HarfBuzzSharp;
using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>One font file, for shaping and for painting.</summary>
internal sealed class FontFace : IDisposable
{
    private readonly Blob _file;
    private readonly Face _face;

    public FontFace(string path, bool hasHeavyCut)
    {
        Typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"The font {path} is missing or broken.", path);
        HasHeavyCut = hasHeavyCut;
        _file = Blob.FromFile(path);
        _face = new Face(_file, 0);
        Shaping = new Font(_face);
        Shaping.SetFunctionsOpenType();
        UnitsPerEm = _face.UnitsPerEm;
        Shaping.SetScale(UnitsPerEm, UnitsPerEm);
    }

    public SKTypeface Typeface { get; }

    /// <summary>The font has a real bold weight; others are emboldened synthetically.</summary>
    public bool HasHeavyCut { get; }

    public Font Shaping { get; }

    public int UnitsPerEm { get; }

    public bool Has(int character) => Shaping.TryGetGlyph((uint)character, out uint glyph) && glyph != 0;

    /// <summary>The font at a size in pixels, with subpixel positioning so that text width scales evenly.</summary>
    public SKFont At(float size, bool embolden) => new(Typeface, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        Subpixel = true,
        LinearMetrics = true,
        Embolden = embolden,
    };

    public void Dispose()
    {
        Shaping.Dispose();
        _face.Dispose();
        _file.Dispose();
        Typeface.Dispose();
    }
}
