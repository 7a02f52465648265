using Tundrelle.Game;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Elements;
using Xunit;

namespace Tundrelle.Play.Tests.Levels;

public class LevelFactsTests
{
    private static readonly List<ElementInfo> s_table = ShippedContent.All.Files.Parsed("elements", ElementInfo.ReadTable)!;

    [Fact]
    public void The_table_of_elements_marks_every_number_of_the_game()
    {
        var numbers = Catalogue.All.Where(static element => element.GetType().Name != "TopSpecialsElement").SelectMany(static element => element.FileIds.Select(static id => $"F{id}")
            .Concat(element.CellCodes.Select(static code => $"C{code}")).Concat(element.TopKinds.Select(static kind => $"T{kind.Id}")));

        Assert.Empty(numbers.Except(s_table.SelectMany(static element => element.Marks)));
    }

    [Theory]
    [InlineData("goal candy@1:9", 1, null, null)]
    [InlineData("a = wire jelly; goal jelly", 8, null, null)]
    [InlineData("goal mole@1:90; attack every=2 balloon", 121, "Boss", null)]
    [InlineData("a = cloud; b = jam; goal cloud", 1401, "Popsicle", null)]
    [InlineData("goal small-yeti:2", 881, "SmallYeti", null)]
    [InlineData("a = wire jelly; b = walnut rock; goal jelly", 281, null, "more than 3 elements")]
    [InlineData("timed; a = fridge; goal fridge", 2121, "OpenCloseEveryMove", "acts by moves")]
    [InlineData("a = butterfly; goal butterfly:2", 801, "Float", "orders more butterfly")]
    [InlineData("goal licorice:2", 61, null, "orders more licorice")]
    [InlineData("drop licorice total=9 every=1; goal licorice:2", 61, null, null)]
    public void A_level_tells_its_first_level_its_symbol_and_its_flaws(string statements, int firstLevel, string? symbol, string? fault)
    {
        var facts = FactsOf(statements);

        Assert.Equal((firstLevel, symbol), (facts.FirstLevel, facts.Symbol));
        if (fault is null)
            Assert.Null(facts.Flaw ?? facts.Shortage);
        else
            Assert.Contains(fault, facts.Flaw ?? facts.Shortage);
    }

    [Theory]
    [InlineData("goal candy@1:9", "1 9 16 18 19 23 30 31 36 39")]
    [InlineData("a = jelly; b = wire; goal jelly", "1 7 9 10 18 19 23 30 31 36 39")]
    [InlineData("timed; goal candy@1:9", "1 9 16 18 19 23 30 39")]
    [InlineData("a = object-a; b = painter; goal object-a:1", "1 9 18 19 23 27 29 30 31 36 39")]
    public void A_level_gets_only_tips_that_are_true_of_it_and_each_of_them_in_turn(string statements, string tips)
    {
        Assert.Equal(tips, string.Join(' ', TipsOf(Enumerable.Repeat(statements, 100)).Distinct().Order()));
    }

    [Fact]
    public void A_tip_is_about_what_decides_the_level_and_only_the_one_that_can_end_it_returns_within_ten_levels()
    {
        const string Jam = "a = jam; b = wafer; goal jam", Monster = "a = monster; b = wafer; goal monster:1", Wafer = "a = wafer; goal candy@1:9";
        var tips = TipsOf([Jam, Jam, Monster, Monster, Wafer, Wafer, Wafer, Wafer, Wafer, Wafer, Jam, Monster]).ToList();

        Assert.Equal([38, 21, 35, 35, 16], tips[..5]);
        Assert.Equal([38, 35], tips[^2..]);
        Assert.Equal(5, tips[5..^2].Except(tips[..5]).Count());
    }

    /// <summary>Of levels that follow one another and introduce nothing.</summary>
    private static IEnumerable<int> TipsOf(IEnumerable<string> levels)
    {
        var tips = new LevelTips();
        return levels.Select((statements, index) => tips.Next(2000 + index, FactsOf(statements)));
    }

    private static LevelFacts FactsOf(string statements)
    {
        var filling = Boards.Fill("a . b", statements);
        return new LevelFacts(LevelComposer.Compose(Recipe.Plain(filling, 5)), s_table);
    }
}
