using System.Text;

namespace Tundrelle.Desktop.Text;

/// <summary>
/// The fonts of the game. Each character comes from the first font that has it; which East Asian font goes first
/// depends on the text, because Chinese and Japanese draw the same characters differently. Greek comes whole from the
/// Japanese font, as the main one has only the Greek letters used in formulas.
/// </summary>
internal sealed class FontSet(string folder) : IDisposable
{
    private readonly Dictionary<string, FontFace> _faces = [];
    private readonly string[] _chinese = ["NotoSansSC-ExtraBold", "MPLUSRounded1c-ExtraBold", "Jua-Regular"];
    private readonly string[] _japanese = ["MPLUSRounded1c-ExtraBold", "NotoSansSC-ExtraBold", "Jua-Regular"];

    /// <summary>The font of Latin letters: heavy for titles and marks, a little lighter for running text.</summary>
    public FontFace Main(bool heavy) => Face(heavy ? "Nunito-Black" : "Nunito-ExtraBold");

    /// <summary>The font that has a character; if none does, the main font, which draws a missing-glyph box.</summary>
    public FontFace For(Rune character, bool heavy, bool japanese)
    {
        var main = Main(heavy);
        bool greek = character.Value is >= 0x370 and < 0x400;
        if (main.Has(character.Value) && !greek)
            return main;
        foreach (string name in japanese || greek ? _japanese : _chinese)
        {
            if (Face(name) is var face && face.Has(character.Value))
                return face;
        }
        return main;
    }

    /// <summary>The game's language is Japanese, so texts without kana use the Japanese font too.</summary>
    public bool PrefersJapanese { get; set; }

    /// <summary>Kana occur in Japanese only, and nearly every Japanese text has some.</summary>
    public bool LooksJapanese(string text) => PrefersJapanese || text.AsSpan().ContainsAnyInRange('\u3041', '\u30fe');

    public void Dispose()
    {
        foreach (var face in _faces.Values)
            face.Dispose();
        _faces.Clear();
    }

    private FontFace Face(string name)
    {
        if (!_faces.TryGetValue(name, out var face))
            _faces[name] = face = new FontFace(Path.Combine(folder, name + ".ttf"), hasHeavyCut: name.StartsWith("Nunito"));
        return face;
    }
}
