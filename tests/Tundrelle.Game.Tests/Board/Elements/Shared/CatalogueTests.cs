using System.Globalization;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>The elements together: no number falls between them, and every kind of candy has the traits that the rules expect.</summary>
public class CatalogueTests
{
    [Theory]
    [InlineData(Trait.Swaps, "0-9 12-17 19 20 22 24 25 27-30 32 35 37 39-41 43-47")]
    [InlineData(Trait.Clicks, "0-9 12-14 16 17 19 20 22 25 27 28 34 35 43")]
    [InlineData(Trait.Fires, "1-3 20 27 32")]
    [InlineData(Trait.Matches, "0-7 12 14 17 20-22 24 27-29 33 35 37 39 40 43 46")]
    [InlineData(Trait.SeeksMatches, "0 5-7 12 14 16 17 19 22 24 27-29 35 37 39 40 43 46")]
    [InlineData(Trait.LetsFire, "0 5-8 12-14 16 17 19 22 24 25 28-30 41 43-47")]
    [InlineData(Trait.Taken, "0-8 14 17-21 23 25 27 29 32 40-47")]
    [InlineData(Trait.TakenByColor, "0-8 14 17 20 21 25 27 29 43 45 46")]
    [InlineData(Trait.TakenByBombs, "0-8 14 17 20 21 27 32 40 43 44 47")]
    [InlineData(Trait.StaysPlain, "12-15 37")]
    [InlineData(Trait.StopsFalls, "15 18 21 23 30 42 48")]
    [InlineData(Trait.StopsSlides, "15 18 30 42 48")]
    [InlineData(Trait.FallenPast, "26 33 34 36-39")]
    [InlineData(Trait.HintMoves, "0-3 5-7 12 14 17 24 27-29 35 37 39 40 43 46")]
    [InlineData(Trait.HintGives, "0-9 12-14 16 17 19 24 25 27-29 35 37 39-41 43-46")]
    [InlineData(Trait.HintJoins, "0-3 5-7 12 14 17 24 27-29 33 35 37 39 40 43 46")]
    [InlineData(Trait.Power, "1-4 9 27 32")]
    [InlineData(Trait.BesideBomb, "0 5-7")]
    [InlineData(Trait.FiresAtEnd, "1-4 27 32")]
    [InlineData(Trait.Heavy, "26 34 42")]
    [InlineData(Trait.Shields, "10 15 26 30 44 47 48")]
    [InlineData(Trait.Gathers, "0 17 29")]
    [InlineData(Trait.StaysInView, "13 15 35")]
    [InlineData(Trait.StaysBesidePlain, "41 44")]
    [InlineData(Trait.HammerProof, "5-7 9-16 19 21-24 29-32 34 36 48")]
    [InlineData(Trait.TakenBySwap, "0-9 12-14 16 17 19 20 22 24 25 27-30 37")]
    [InlineData(Trait.WigglesForSwap, "0-9 12-14 16 17 19-21 24 25 27-30 41 43-46")]
    [InlineData(Trait.SparedByChocolate, "12 13 15 18 19 23 25 26 33-37 39 41 42 44 45 48")]
    [InlineData(Trait.BarsFrogs, "10-16 18 19 21 23 41 42 44 48")]
    [InlineData(Trait.BarsBags, "10 26 33 34 36 37 42")]
    [InlineData(Trait.BarsIceBags, "8 10 11 15 18 26 30 42 48")]
    [InlineData(Trait.StopsMonsters, "15 21 32 42 48")]
    [InlineData(Trait.PassedByMonsters, "10 11 18 23 24 28 29 31 33")]
    public void These_kinds_have_a_trait(Trait trait, string kinds)
        => AssertAre(kinds, Enum.GetValues<CandyKind>().Where(kind => kind.Has(trait)).Select(static kind => (int)kind));

    [Fact]
    public void Elements_that_share_a_kind_agree_on_its_traits()
        => Assert.All(Catalogue.All.SelectMany(static element => element.Traits).GroupBy(static entry => entry.Kind), static kind => Assert.Single(kind.Distinct()));

    [Fact]
    public void Every_number_beyond_candies_specials_jelly_walnuts_and_wire_belongs_to_one_element()
    {
        AssertAre("2 15-20 33-38 48 50-59", Catalogue.All.SelectMany(static element => element.CellCodes));
        AssertAre("9-12 17 18 21-27 42-49 51-54 76-110 115-162 165-173", Catalogue.All.SelectMany(static element => element.FileIds));
        AssertAre("0-39 44-99", Catalogue.All.SelectMany(static element => element.TopKinds).Select(static kind => kind.Id));
        AssertAre("20-34 39-49", Enumerable.Range(0, OrderKind.Last + 1).Where(static kind => Catalogue.LookOf(LevelGoal.Order(kind)) is not null));
    }

    [Theory]
    [InlineData(TopRule.NeedsCount, "2 8 11 19-39 44 53 61-63 79 95 96")]
    [InlineData(TopRule.Several, "2 8 11 19-37 44 53 61-63 79 95 96")]
    [InlineData(TopRule.ByCascade, "62 63 79 96")]
    [InlineData(TopRule.NotByMoves, "62 63 79")]
    [InlineData(TopRule.Bunch, "80-86 98")]
    public void These_top_kinds_follow_a_rule(TopRule rule, string kinds)
        => AssertAre(kinds, Catalogue.All.SelectMany(static element => element.TopKinds).Where(kind => kind.Rule.HasFlag(rule)).Select(static kind => kind.Id));

    [Theory]
    [InlineData("9 131", 8)]
    [InlineData("10", 42)]
    [InlineData("11", 10)]
    [InlineData("12", 11)]
    [InlineData("17", 6)]
    [InlineData("18", 7)]
    [InlineData("21-27 153", 13)]
    [InlineData("42-48", 14)]
    [InlineData("49", 16)]
    [InlineData("51 52", 18)]
    [InlineData("53 54", 19)]
    [InlineData("76-82", 21)]
    [InlineData("83-89", 22)]
    [InlineData("90", 23)]
    [InlineData("91", 24)]
    [InlineData("99", 25)]
    [InlineData("100-106", 26)]
    [InlineData("107", 28)]
    [InlineData("108", 29)]
    [InlineData("109 110", 44)]
    [InlineData("115", 34)]
    [InlineData("116-122 139-145", 35)]
    [InlineData("123", 36)]
    [InlineData("124-130", 37)]
    [InlineData("132-138", 38)]
    [InlineData("146-152", 39)]
    [InlineData("154", 17)]
    [InlineData("155-161", 40)]
    [InlineData("162", 41)]
    [InlineData("165", 45)]
    [InlineData("166", 47)]
    [InlineData("167-173", 48)]
    [InlineData("19 20 36-41 50 92-98 111-114 163 164 174", 0)]
    public void These_numbers_of_a_level_file_give_a_kind(string numbers, int kind)
    {
        var board = ElementBoard.Read(string.Join(' ', Parse(numbers).Select(static number => $"46:{number}")));
        Assert.All(board.Cells, cell => Assert.Equal((CandyKind)kind, cell._Candy!.Kind));
    }

    [Theory]
    [InlineData(91)]
    [InlineData(108)]
    [InlineData(154)]
    public void Pieces_without_a_colour_of_their_own_still_match_after_the_colours_have_changed(int number)
    {
        var board = ElementBoard.Read($"46:{number} 2");
        var element = board.Elements.Present.Single(element => element.FileIds.Contains(number));
        board.Session.ColorComb.RemoveAt(0);

        element.Place(board.At("0 1"), board.At("0 1")._Candy!, number);

        Assert.True(board.At("0 0")._Candy!.Matches(board.At("0 1")._Candy!));
    }

    /// <summary>Compares texts, so that a failure shows the numbers around the difference.</summary>
    private static void AssertAre(string expected, IEnumerable<int> numbers) => Assert.Equal(string.Join(' ', Parse(expected)), string.Join(' ', numbers.Order()));

    private static IEnumerable<int> Parse(string ranges) =>
        from range in ranges.Split(' ')
        let ends = Array.ConvertAll(range.Split('-'), static end => int.Parse(end, CultureInfo.InvariantCulture))
        from number in Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)
        select number;
}
