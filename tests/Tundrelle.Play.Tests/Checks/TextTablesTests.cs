using Tundrelle.Engine.Storage;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Play.Checks;
using Xunit;

namespace Tundrelle.Play.Tests.Checks;

public class TextTablesTests
{
    [Theory]
    [InlineData("level", "Stufe ###", null)]
    [InlineData("level", "", "'level' is missing")]
    [InlineData("stage", "Stufe ###", "there is no English text 'stage'")]
    [InlineData("level", "Stufe ##", "other placeholders")]
    public void A_translation_has_the_English_ids_and_placeholders(string id, string text, string? fault)
    {
        var faults = TextTables.Compare(TableOf(id, text), TableOf("level", "Level ###"), "file").Select(static found => found.ToString());
        if (fault is null)
            Assert.Empty(faults);
        else
            Assert.Contains(faults, found => found.Contains(fault));
    }

    [Theory]
    [InlineData("Nunito-Black", "Ğüzel Ёж", 0)]
    [InlineData("Nunito-Black", "레벨", 2)]
    [InlineData("Jua-Regular", "레벨", 0)]
    [InlineData("Jua-Regular", "똠", 1)]
    public void A_character_that_the_font_lacks_is_named(string font, string text, int lacking)
    {
        HashSet<int> drawable = [.. FontCharacters.Of(ContentRoot.File($"fonts/{font}.ttf"))];
        Assert.Equal(lacking, TextTables.Undrawable(TableOf("id", text), drawable, "file").Count());
    }

    private static TextTable TableOf(string id, string text) => TextTable.Read($"<strings><string name=\"{id}\">{text}</string></strings>", "file");
}
