using Tundrelle.Desktop.Text;
using Tundrelle.Engine.Storage;

namespace Tundrelle.Desktop.Tests.Text;

public sealed class TextArrangerTests : IDisposable
{
    private readonly FontSet _fonts = new(ContentRoot.File("fonts"));

    [Theory]
    [InlineData("Bring the cherries down", 9, "Bring the|cherries|down")]
    [InlineData("One\ntwo three", 30, "One|two three")]
    [InlineData("Extraordinary", 5, "Extr|aordi|nary")]
    [InlineData("雪が「山」に降る。", 4, "雪が|「山」に|降る。")]
    [InlineData("ハートは満タン。さあ遊ぼう！", 9, "ハートは満タン。|さあ遊ぼう！")]
    [InlineData("星のお店で受け取る", 7, "星のお店で|受け取る")]
    [InlineData("星のお店へ", 3, "星の|お店へ")]
    [InlineData("生命已满，快来玩吧！", 8, "生命已满，|快来玩吧！")]
    [InlineData("ストロベリーアイス", 6, "ストロベリー|アイス")]
    [InlineData("花を見た。もう一度見よう。", 8, "花を見た。|もう一度見よう。")]
    [InlineData("A T- or L-shape of sugar-coated stars", 9, "A T- or|L-shape|of|sugar-|coated|stars")]
    [InlineData("아이스 크림", 4, "아이스|크림")]
    public void Lines_end_where_a_reader_expects_it(string text, float width, string lines)
    {
        // The width counts average letters of the text, so it suits any font.
        var shaped = new TextShaper(_fonts).Shape(text, heavy: false);
        float letter = shaped.Glyphs.Where(glyph => glyph.Kind != GlyphKind.NewLine).Average(glyph => glyph.Advance);
        var layout = TextArranger.Arrange(shaped, 20, 20, width * letter * 20);
        Assert.Equal(lines, string.Join('|', layout.Lines.Select(line => text[line.Start..line.End].Trim())));
        Assert.All(layout.Lines, line => Assert.InRange(line.Width, 0, width * letter * 20 + .1f));
    }

    [Theory]
    [InlineData("Here is the same treat once more!", 25, "Here is the same|treat once more!")]
    [InlineData("One\nHere is the same treat once more!", 25, "One|Here is the same|treat once more!")]
    [InlineData("Advertisers can choose them by what you like.\nYou may change your mind later!", 27, "Advertisers can choose|them by what you like.|You may change|your mind later!")]
    [InlineData("This event is over. Look out for the next one!", 30, "This event is over.|Look out for the next one!")]
    [InlineData("This league takes no more players. The next one starts soon!", 26, "This league takes|no more players.|The next one starts soon!")]
    [InlineData("Oh! You did it. The next one is for you!", 26, "Oh! You did it.|The next one is for you!")]
    [InlineData("It takes 2 min. or less to get them all again!", 26, "It takes 2 min. or less|to get them all again!")]
    [InlineData("ハートは満タン。さあ遊ぼう！", 12, "ハートは満タン。|さあ遊ぼう！")]
    [InlineData("Stop the wheel, as soon as you feel lucky!", 30, "Stop the wheel,|as soon as you feel lucky!")]
    [InlineData("Теперь можно играть с друзьями и обмениваться жизнями.", 25, "Теперь можно|играть с друзьями|и обмениваться жизнями.")]
    [InlineData("Finish next time in the top 10, to win a prize!", 28, "Finish next time in the|top 10, to win a prize!")]
    [InlineData("Pes edersen 1. seviyeden başlarsın!", 26, "Pes edersen 1. seviyeden|başlarsın!")]
    [InlineData("Is there room for another cherry?", 26, "Is there room|for another cherry?")]
    [InlineData("Kết nối để gửi và nhận mạng từ bạn bè.", 26, "Kết nối để gửi và|nhận mạng từ bạn bè.")]
    [InlineData("Four in a row — one striped candy", 22, "Four in a row —|one striped candy")]
    [InlineData("パーソナライズ広告", 7, "パーソナライズ|広告")]
    [InlineData("140 coins + 3 powers + 2 hours of lives", 26, "140 coins + 3 powers|+ 2 hours of lives")]
    [InlineData("Extraordinary", 5, "Extr|aordi|nary")]
    public void Balanced_lines_end_with_a_sentence_or_are_about_equally_long(string text, float width, string lines)
    {
        var shaped = new TextShaper(_fonts).Shape(text, heavy: false);
        float letter = shaped.Glyphs.Where(glyph => glyph.Kind != GlyphKind.NewLine).Average(glyph => glyph.Advance);
        var layout = TextArranger.Balance(TextArranger.Arrange(shaped, 20, 20, width * letter * 20), width * letter * 20, 20, centred: true);
        Assert.Equal(lines, string.Join('|', layout.Lines.Select(line => text[line.Start..line.End].Trim())));
    }

    [Theory]
    [InlineData(10, "Thank you for playing!|Here is a treat from the stand.")]
    [InlineData(20, "Thank you for playing! Here|is a treat from the stand.")]
    public void A_text_shrinks_a_little_to_avoid_a_clumsy_break(float smallest, string lines)
    {
        const string Text = "Thank you for playing! Here is a treat from the stand.";
        var shaped = new TextShaper(_fonts).Shape(Text, heavy: false);
        var layout = TextArranger.Balance(TextArranger.Arrange(shaped, 20, 20, 280), 280, smallest, centred: true);
        Assert.Equal(lines, string.Join('|', layout.Lines.Select(line => Text[line.Start..line.End].Trim())));
        Assert.InRange(layout.Size, Math.Max(smallest, 17), 20);
    }

    [Theory]
    [InlineData("Play", 300, 65)]
    [InlineData("Collect all the cherries before the snow melts away", 300, 90)]
    [InlineData("Extraordinarily", 100, 90)]
    public void Best_fit_is_the_largest_size_that_fits(string text, float width, float height)
    {
        var shaped = new TextShaper(_fonts).Shape(text, heavy: true);
        var best = TextArranger.Fit(shaped, 10, 80, width, height, wrap: true);
        Assert.True(Fits(best));
        Assert.True(best.Size > 10 && best.Size < 80);
        Assert.False(Fits(TextArranger.Arrange(shaped, best.Size + 1, 80, width)));

        bool Fits(TextLayout layout) => layout.Width <= width && layout.Height <= height && !layout.HasBrokenWord;
    }

    [Fact]
    public void A_text_shrinks_a_little_to_keep_its_phrases_whole()
    {
        var shaped = new TextShaper(_fonts).Shape("ストロベリーアイス", heavy: false);
        Assert.Single(TextArranger.Fit(shaped, 10, 20, 170, 60, wrap: true).Lines);
        Assert.Equal(20, TextArranger.Fit(shaped, 10, 20, 120, 60, wrap: true).Size);
    }

    public void Dispose() => _fonts.Dispose();
}
