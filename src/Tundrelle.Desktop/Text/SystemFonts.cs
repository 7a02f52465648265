using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>The fonts of the player's system.</summary>
internal static class SystemFonts
{
    // Under Linux Skia knows the fonts, but not which of them has a character.
    private static readonly Lazy<SKFont[]> s_all = new(static () =>
    [
        .. SKFontManager.Default.FontFamilies.OrderByDescending(static family => family.Contains("Sans"))
            .Select(static family => SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold)).OfType<SKTypeface>()
            .Select(static typeface => new SKFont(typeface)),
    ]);

    /// <summary>A font that has the character, if there is one; rather a bold one without serifs, like those of the game.</summary>
    public static SKTypeface? Find(int character) => OperatingSystem.IsLinux()
        ? Array.Find(s_all.Value, font => font.ContainsGlyph(character))?.Typeface
        : SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);
}
