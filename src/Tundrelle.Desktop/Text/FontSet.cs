using System.Text;
using SkiaSharp;

namespace Tundrelle.Desktop.Text;

/// <summary>
/// The fonts of the game. Each character comes from the first font that has it; which East Asian font goes first
/// depends on the text, because Chinese and Japanese draw the same characters differently. Greek comes whole from the
/// Japanese font, as the main one has only the Greek letters used in formulas.
/// </summary>
/// <param name="folder">Where the fonts lie.</param>
/// <param name="findOther">Finds a font for a character that the game's fonts lack. Only the names of players have such.</param>
internal sealed class FontSet(string folder, Func<int, SKTypeface?>? findOther = null) : IDisposable
{
    private const int Smile = 0x1f600;

    private readonly Dictionary<string, FontFace> _faces = [];
    private readonly Dictionary<int, FontFace?> _others = [];
    private readonly string[] _chinese = ["NotoSansSC-ExtraBold", "MPLUSRounded1c-ExtraBold", "Jua-Regular"];
    private readonly string[] _japanese = ["MPLUSRounded1c-ExtraBold", "NotoSansSC-ExtraBold", "Jua-Regular"];

    /// <summary>The font of Latin letters: heavy for titles and marks, a little lighter for running text.</summary>
    public FontFace Main(bool heavy) => Face(heavy ? "Nunito-Black" : "Nunito-ExtraBold");

    /// <summary>The font that has a character; if none does, the main font, which draws a missing-glyph box.</summary>
    /// <param name="asPicture">Rather from the system's font of emoji.</param>
    public FontFace For(Rune character, bool heavy, bool japanese, bool asPicture = false)
    {
        if (asPicture && Other(Smile) is { } emoji && emoji.Has(character.Value))
            return emoji;
        var main = Main(heavy);
        bool greek = character.Value is >= 0x370 and < 0x400;
        if (main.Has(character.Value) && !greek)
            return main;
        foreach (string name in japanese || greek ? _japanese : _chinese)
        {
            if (Face(name) is var face && face.Has(character.Value))
                return face;
        }
        return Other(character.Value) ?? main;
    }

    /// <summary>The game's language is Japanese, so texts without kana use the Japanese font too.</summary>
    public bool PrefersJapanese { get; set; }

    /// <summary>Kana occur in Japanese only, and nearly every Japanese text has some.</summary>
    public bool LooksJapanese(string text) => PrefersJapanese || text.AsSpan().ContainsAnyInRange('\u3041', '\u30fe');

    public void Dispose()
    {
        foreach (var face in _faces.Values.Union(_others.Values))
            face?.Dispose();
        _faces.Clear();
        _others.Clear();
    }

    private FontFace Face(string name)
    {
        if (!_faces.TryGetValue(name, out var face))
            _faces[name] = face = new FontFace(Path.Combine(folder, name + ".ttf"), hasHeavyCut: name.StartsWith("Nunito"));
        return face;
    }

    private FontFace? Other(int character)
    {
        if (_others.TryGetValue(character, out var face) || findOther is null)
            return face;
        if (findOther(character) is { } found)
            face = _others.Values.FirstOrDefault(known => known?.Typeface.FamilyName == found.FamilyName) ?? new FontFace(found);
        return _others[character] = face?.Has(character) == true ? face : null;
    }
}
