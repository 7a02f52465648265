using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Engine.Tests.Ui;

public class TextFieldTests
{
    /// <summary>A focused field that is five letters of 12 units wide, and two lines high.</summary>
    private static ControlStage Stage(string settings = "")
    {
        var stage = new ControlStage($"""
            <image name="field" size="62 52">
              <TextField display="#text" caret="#caret" change="LogText" {settings} />
              <text name="text" anchor="fill" letterSize="20"><box name="caret" /></text>
            </image>
            """);
        stage.Click(0, 0);
        return stage;
    }

    [Theory]
    [InlineData("", "ac{Left}b{End}d{Home}{Delete}{Backspace}", "bcd", "bcd")]
    [InlineData("", "ae\u0301😀{Backspace}{Left}{Delete}", "a", "a")]
    [InlineData("", "abcdefgh", "abcdefgh", "defgh")]
    [InlineData("", "abcdefgh{Home}", "abcdefgh", "abcde")]
    [InlineData("", "<b>a{Enter}", "<b>a", "<\u200Bb>a")]
    [InlineData("", "{Paste}", "x y", "x y")]
    [InlineData("maxLength='4'", "ab{Paste}z", "abx ", "abx ")]
    [InlineData("maxLength='3'", "ab😀", "ab", "ab")]
    [InlineData("isPassword='true'", "a😀c", "a😀c", "•••")]
    [InlineData("isMultiline='true'", "{Paste}", "x\ny\n", "y\n")]
    [InlineData("isMultiline='true'", "ab cde", "ab cde", "ab \ncde")]
    [InlineData("isMultiline='true'", "abcdefg", "abcdefg", "abcde\nfg")]
    [InlineData("isMultiline='true'", "abc{Enter}d{Enter}e{Up}{Up}X", "aXbc\nd\ne", "aXbc\nd")]
    public void Edits_change_the_text_and_what_shows_of_it(string settings, string strokes, string text, string shown)
    {
        using var stage = Stage(settings);
        stage.World.Clipboard.Text = "x\r\ny\a\n";
        stage.Type(strokes);
        Assert.Equal(text, stage.Get<TextField>("field").Text);
        Assert.Equal(text, stage.Calls[^1]);
        Assert.Equal(shown, stage.Get<Label>("text").Text);
    }

    [Fact]
    public void A_click_puts_the_caret_between_the_nearest_letters_and_one_elsewhere_ends_the_typing()
    {
        using var stage = Stage("submit='LogClick'");
        stage.Get<TextField>("field").Text = "abcd";
        stage.Click(-10, 0);
        Assert.Equal(-31 + 24, stage.Get<Rectangle>("caret").Object.LocalPosition.X, 2);
        stage.Type("X{Enter}");
        stage.Click(200, 0);
        stage.Type("Y");
        Assert.Equal(["abXcd", "click"], stage.Calls);
    }

    [Fact]
    public void A_composition_shows_until_typed_text_replaces_it_and_a_click_keeps_it()
    {
        using var stage = Stage("submit='LogClick'");
        stage.Type("ab{Left}");
        Compose("ㄱ");
        Compose("가");
        stage.Type("{Enter}{Backspace}{Left}");
        Assert.Equal("a가b", stage.Get<TextField>("field").Text);
        Compose("");
        Compose("나");
        stage.Type("나");
        Compose("다");
        stage.Click(200, 0);
        Compose("라");
        Assert.Equal("a나다b", stage.Get<TextField>("field").Text);
        Assert.DoesNotContain("click", stage.Calls);

        void Compose(string text)
        {
            stage.World.Input.ReportComposed(text);
            stage.World.Step();
        }
    }

    [Fact]
    public void Tab_goes_round_the_usable_controls_and_a_covered_form_gets_no_keys()
    {
        using var stage = new ControlStage("""
            <box name="a"><TextField /></box>
            <box name="locked"><TextField isInteractable="false" /></box>
            <box name="b"><TextField /></box>
            <box name="c"><TextField /></box>
            """);
        stage.Type("{Tab}1{Tab}2{Tab}3{Tab}4{BackTab}5");
        stage.Cover();
        stage.Type("6{Tab}7");
        Assert.Equal(["14", "", "2", "35"], stage.Root.GetAllBelow<TextField>().Select(field => field.Text));
    }
}
