using Tundrelle.Game;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Play.Checks;
using Xunit;

namespace Tundrelle.Play.Tests.Checks;

public class CalendarRowsTests
{
    [Theory]
    [InlineData("\"everyHours\": 72", "\"everyHours\": 70", "its runs overlap")]
    [InlineData("\"everyHours\": 120, \"hours\": 96", "\"everyHours\": 120, \"hours\": 97", "at most 96 hours")]
    [InlineData("\"everyHours\": 72", "\"everyHours\": 0", "positive number of hours")]
    [InlineData("\"SloatLimit\": 20", "\"SloatLimit\": 0", "'SloatLimit' must be")]
    [InlineData("hammer_1", "Swap_1", "of the rewards PlusOne, hammer, FillTray")]
    [InlineData("PlusOne_1,InfiniteLife_1;", "Coin_5;", "of the rewards PlusOne")]
    [InlineData("PlusOne_1,InfiniteLife_1;", "SingleLife_1;", "of the rewards PlusOne")]
    [InlineData("\"Coin_4\"", "\"ThreeMove_1\"", "of the rewards PlusOne")]
    [InlineData("PlusOne_1,InfiniteLife_2", "InfiniteLife_1.5", "without fractions")]
    [InlineData("Stripe_1;", "hammer_1;", "of the rewards PlusPower, Rainbow, Stripe")]
    [InlineData("hammer_1", "Hammer_1", "rewards")]
    [InlineData("\"Ruby\", \"Rank\": 10", "\"Ruby\", \"Rank\": 9", "no prize for rank 10 of Ruby")]
    [InlineData("\"Rank\": 1,", "\"Rank\": \"1\",", "'Rank' must be a number")]
    [InlineData("\"tdl_constants\"", "\"tdl_constant\"", "no table 'tdl_constant'")]
    [InlineData("\"tdl_trophy_tournament\"", "\"tdl_ads_data\"", "tdl_ads_data is missing in Schema.Runs")]
    [InlineData("\"tdl_trophy_tournament\"", "\"tdl_ads_data\"", "tdl_trophy_tournament has no runs")]
    [InlineData("\"ScoopPower\"", "\"ScopPower\"", "an offer has no 'ScopPower'")]
    [InlineData("ThemeSale_Count", "ThemeSaleCount", "a constant that the game reads")]
    public void A_fault_in_the_calendar_is_named(string good, string bad, string expected)
    {
        string shipped = ShippedContent.All.Files.ReadText(OperatorCalendar.ContentPath)!;
        Assert.Empty(CalendarRows.FaultsOf(shipped));
        Assert.Contains(CalendarRows.FaultsOf(shipped.Replace(good, bad)), fault => fault.Contains(expected));
    }

    [Fact]
    public void An_offer_may_have_a_description()
    {
        string shipped = ShippedContent.All.Files.ReadText(OperatorCalendar.ContentPath)!;
        string described = shipped.Replace("\"OfferId\": 14,", "\"OfferId\": 14, \"Description\": \"For a hot day\",");
        Assert.NotEqual(shipped, described);
        Assert.Empty(CalendarRows.FaultsOf(described));
    }
}
