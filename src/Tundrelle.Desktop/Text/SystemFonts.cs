using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>The fonts of the player's system.</summary>
internal static class SystemFonts
{
    private const int BlockSize = 128;

    // Under Linux Skia knows the fonts, but not which of them has a character.
    private static readonly Lazy<SKFont[]> s_all = new(static () =>
    [
        .. SKFontManager.Default.FontFamilies.OrderByDescending(static family => family.Contains("Sans"))
            .Select(static family => SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold)).OfType<SKTypeface>()
            .Select(static typeface => new SKFont(typeface)),
    ]);

    /// <summary>A font that has the character, if there is one; rather a bold one without serifs, like those of the game.</summary>
    public static SKTypeface? Find(int character) => OperatingSystem.IsLinux()
        ? s_all.Value.Where(font => font.ContainsGlyph(character)).MaxBy(font => NeighboursIn(font, character))?.Typeface
        : SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);

    /// <summary>Some fonts have single letters of another script. A name would get its next letter from a third font.</summary>
    private static int NeighboursIn(SKFont font, int character)
        => Enumerable.Range(character / BlockSize * BlockSize, BlockSize).Count(font.ContainsGlyph);
}
