using HarfBuzzSharp;
using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>One font, for shaping and for painting.</summary>
internal sealed class FontFace : IDisposable
{
    private readonly Blob? _file;
    private readonly Face _face;

    public FontFace(string path, bool hasHeavyCut)
    {
        Typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"The font {path} is missing or broken.", path);
        HasHeavyCut = hasHeavyCut;
        _file = Blob.FromFile(path);
        _face = new Face(_file, 0);
        (Shaping, UnitsPerEm) = Prepare(_face);
    }

    /// <summary>A font of the system. Some are larger than 100 MB, so only the tables that shaping needs are read.</summary>
    public FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        _face = new Face((_, tag) => ReadTable(typeface, tag));
        (Shaping, UnitsPerEm) = Prepare(_face);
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
        _file?.Dispose();
        Typeface.Dispose();
    }

    private static (Font Shaping, int UnitsPerEm) Prepare(Face face)
    {
        var font = new Font(face);
        font.SetFunctionsOpenType();
        font.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        return (font, face.UnitsPerEm);
    }

    private static unsafe Blob? ReadTable(SKTypeface typeface, Tag tag)
    {
        if (!typeface.TryGetTableData(tag, out byte[] table))
            return null;
        fixed (byte* start = table)
            return new Blob((nint)start, table.Length, MemoryMode.Duplicate);
    }
}
