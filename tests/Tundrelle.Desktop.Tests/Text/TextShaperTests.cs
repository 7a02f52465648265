using System.Xml.Linq;
using SkiaSharp;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Desktop.Tests.Text;

public sealed class TextShaperTests : IDisposable
{
    private readonly FontSet _fonts = new(ContentRoot.File("fonts"));

    [Theory]
    [InlineData("Überraschung! Žluťoučký kůň, łódź, çığır, smørbrød – “5×” … €", 1)]
    [InlineData("Привет, мороженое! Їжак ґанок", 1)]
    [InlineData("Xin chào, kem ngọt ngào: Ế Ộ Ữ Ẵ đ ơ ư", 1)]
    [InlineData("Καλημέρα μικρή", 1)]
    [InlineData("こんにちは、アイスクリーム「雪」！", 1)]
    [InlineData("你好，冰淇淋的世界。", 1)]
    [InlineData("歡迎來到冰淇淋樂園！", 1)]
    [InlineData("안녕하세요 아이스크림", 1)]
    [InlineData("Level 7 に挑戦", 2)]
    public void Every_script_has_its_glyphs_in_one_font(string text, int fonts)
    {
        var glyphs = new TextShaper(_fonts).Shape(text, heavy: true).Glyphs;
        Assert.DoesNotContain(glyphs, glyph => glyph.Id == 0);
        Assert.Equal(fonts, glyphs.Select(glyph => glyph.Face).Distinct().Count());
    }

    [Fact]
    public void Every_letter_of_the_text_tables_has_a_glyph()
    {
        var shaper = new TextShaper(_fonts);
        foreach (string table in Directory.GetFiles(ContentRoot.File("texts/Locales"), "strings-*.xml"))
        {
            string letters = string.Concat(XDocument.Load(table).Root!.Value.Distinct().Where(static letter => !char.IsControl(letter)));
            _fonts.PrefersJapanese = table.EndsWith("JA.xml", StringComparison.Ordinal);
            var missing = letters.Where(letter => shaper.Shape($"{letter}", heavy: true).Glyphs.Any(static glyph => glyph.Id == 0));
            Assert.Equal("", string.Concat(missing));
        }
    }

    [Fact]
    public void Chinese_characters_take_their_Japanese_form_when_the_game_speaks_Japanese()
    {
        var shaper = new TextShaper(_fonts);
        var chinese = shaper.Shape("音楽", heavy: true);
        _fonts.PrefersJapanese = true;
        var japanese = shaper.Shape("音楽", heavy: true);
        Assert.Single(japanese.Glyphs.Select(glyph => glyph.Face).Distinct());
        Assert.NotEqual(chinese.Glyphs[0].Face, japanese.Glyphs[0].Face);
    }

    [Fact]
    public void Marks_change_color_size_and_weight_and_leave_other_text_alone()
    {
        var (plain, spans) = TextMarks.Read("1 < 2 <color=#ff0500><size=30><b>x</b></size></color> <i>y");
        Assert.Equal("1 < 2 x <i>y", plain);
        Assert.Equal([0, 6, 7], spans.Select(span => span.Start));
        Assert.Equal(new TextMark(new SKColor(255, 5, 0), 30, true), spans[1].Mark);
        Assert.Equal(default, spans[2].Mark);
    }

    [Fact]
    public void A_mark_at_the_end_of_a_Chinese_text_does_not_push_it_off_the_middle()
    {
        var shaped = new TextShaper(_fonts).Shape("停！停！", heavy: true);

        Assert.Equal(1, shaped.Glyphs[1].Advance);
        Assert.InRange(shaped.Glyphs[3].Advance, .3f, .7f);
    }

    [Fact]
    public void A_name_takes_the_letters_that_the_game_lacks_from_the_system()
    {
        var latin = Directory.CreateTempSubdirectory();
        foreach (string font in Directory.GetFiles(ContentRoot.File("fonts"), "*.ttf"))
            File.Copy(ContentRoot.File("fonts/Nunito-Black.ttf"), Path.Combine(latin.FullName, Path.GetFileName(font)));
        var wanted = new List<int>();
        using (var fonts = new FontSet(latin.FullName, FindKorean))
        {
            var glyphs = new TextShaper(fonts).Shape("Bo 보라보 李李", heavy: true).Glyphs;
            Assert.Equal([true, true, true, true, true, true, true, false, false], glyphs.Select(static glyph => glyph.Id != 0));
            Assert.Single(glyphs[3..6].Select(static glyph => glyph.Face).Distinct());
        }
        Assert.Equal(['보', '라', '李'], wanted);
        latin.Delete(recursive: true);

        SKTypeface? FindKorean(int character)
        {
            wanted.Add(character);
            return character != '李' ? SKTypeface.FromFile(ContentRoot.File("fonts/Jua-Regular.ttf")) : null;
        }
    }

    [Fact]
    public void Hebrew_and_Arabic_run_from_right_to_left()
    {
        // None of these fonts has their letters, so only the others have an id.
        var glyphs = new TextShaper(_fonts).Shape("אב-ג! 보", heavy: true).Glyphs;
        Assert.Equal([false, true, false, false, true, true, true], glyphs.Select(static glyph => glyph.Id != 0));
        Assert.True(glyphs[5].Kind.HasFlag(GlyphKind.Space));

        var stretched = new TextShaper(_fonts).Shape("ح\u0640-م", heavy: true).Glyphs;
        Assert.Equal([false, true, false, false], stretched.Select(static glyph => glyph.Id != 0));
    }

    [Fact]
    public void What_is_joined_has_one_font()
        => Assert.Single(new TextShaper(_fonts).Shape("보\u200dA", heavy: true).Glyphs.Select(static glyph => glyph.Face).Distinct());

    public void Dispose() => _fonts.Dispose();
}
