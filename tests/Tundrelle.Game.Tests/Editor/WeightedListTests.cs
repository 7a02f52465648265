using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class WeightedListTests
{
    private const string Warning = "Probablity Not Set Properly!";

    private static readonly Dictionary<string, Func<LevelDocument, IReadOnlyList<WeightedId>>> s_lists = new()
    {
        ["Candybag"] = static level => level.Prizes.CandyBag,
        ["Yogurt"] = static level => level.Colors.IceCreams,
        ["Partypack"] = static level => level.Prizes.Surprise,
        ["CounterObj"] = static level => [.. level.Prizes.NegativeBug, .. level.Prizes.MegaBlastDirections],
    };

    [Theory]
    [InlineData("Candybag", 124, null, "Plus", "Stripe V", 5, 1)]
    [InlineData("Yogurt", 115, "Yogurt Probability", "Pink", "Chocolate", 7, 3)]
    [InlineData("Partypack", 99, null, "Move Add", "Plus", 10, 9)]
    [InlineData("CounterObj", 116, "Counter Object Probablity", "3s-0j-e", "Tin", 34, 20)]
    [InlineData("CounterObj", 139, null, "Verticle", "Horizontal", 2, 1)]
    public void A_list_is_left_out_with_a_warning_until_it_totals_100(string window, int candy, string? mainSwitch, string high, string low, int highId, int lowId)
    {
        var open = WithCandy(candy, window);
        Assert.Contains("nothing is chosen", Assert.Single(open.Problems).Text);
        if (mainSwitch is not null)
            open.Gui.Click(mainSwitch);
        Choose(open, high, "60");
        Choose(open, low, "50");

        Assert.Empty(s_lists[window](open.Save()));
        Assert.Equal(Warning, open.Gui.DialogTitle);
        Assert.Matches($"{window}: .* 110,", open.Gui.Texts);
        open.Gui.Click("Ok");

        open.Gui.Type($"{low}/Prob", "40");
        Assert.Equal([new(lowId, 40), new(highId, 60)], s_lists[window](open.Save()));
        Assert.Null(open.Gui.DialogTitle);

        var again = new OpenEditor(file: open.FileOf(OpenEditor.NewLevel));
        again.Show(window);
        Assert.Equal(("60", "40"), (again.Gui[$"{high}/Prob"].Value, again.Gui[$"{low}/Prob"].Value));
    }

    [Fact]
    public void A_list_that_a_loaded_level_lacks_is_still_listed()
    {
        var open = new OpenEditor(LevelDocument.FromText("? 46:124"));
        Assert.Equal([(Severity.Warning, "Candybag")], open.Problems.Select(static problem => (problem.Severity, problem.Window)));
    }

    [Fact]
    public void What_is_switched_off_is_not_saved_and_comes_back_with_its_values()
    {
        var open = WithCandy(115, "Yogurt");
        open.Gui.Click("Yogurt Probability");
        Choose(open, "Blue", "30");
        Choose(open, "Red", "");
        Choose(open, "Green", "45");
        open.Gui.Click("Green");
        Assert.Equal([new(1, 30), new(6, WeightedId.Unset)], open.Save().Colors.IceCreams);

        open.Gui.Click("Yogurt Probability");
        Assert.Empty(open.Level.Colors.IceCreams);
        Assert.False(open.Gui.Has("Blue"));
        open.Gui.Click("Yogurt Probability");
        open.Gui.Click("Green");
        Assert.Equal([new(1, 30), new(5, 45), new(6, WeightedId.Unset)], open.Level.Colors.IceCreams);
    }

    [Fact]
    public void A_list_that_nothing_draws_from_is_not_saved()
    {
        var open = WithCandy(0, "Candybag");
        Choose(open, "Wrap", "100");
        Assert.Equal(Severity.Warning, Assert.Single(open.Problems).Severity);
        Assert.Empty(open.Save().Prizes.CandyBag);
    }

    [Fact]
    public void A_loaded_list_is_judged_only_once_it_is_edited_and_keeps_the_kinds_without_a_row()
    {
        var open = new OpenEditor(LevelDocument.OfSide(5).PaintCandy(default, 155) with
        {
            Prizes = new() { PositiveMystery = [new(8, 20), new(42, 30)], PositiveMysteryPercent = WeightedId.Unset },
        });
        open.Show("MysteryObj");
        Assert.Empty(open.Problems);
        open.Gui.Type("Rainbow Balloon/Prob", "25");
        Assert.Contains("55", Assert.Single(open.Problems).Text);
        open.Gui.Type("Rainbow Balloon/Prob", "70");
        Assert.Equal([new(8, 70), new(42, 30)], open.Save().Prizes.PositiveMystery);
    }

    [Theory]
    [InlineData("70", "100", null, 2, 1)]
    [InlineData("70", "90", "Negative outcomes: the total is 90", 2, 0)]
    [InlineData("60", "100", "shares of the halves total 90", 0, 0)]
    public void Each_half_of_a_mystery_and_their_shares_must_total_100(string share, string negative, string? warning, int positives, int negatives)
    {
        var open = WithCandy(155, "MysteryObj");
        open.Gui.Click("Positive Probablity");
        open.Gui.Click("Negative Probablity");
        open.Gui.Type("Positive outcomes/Share", share);
        open.Gui.Type("Negative outcomes/Share", "30");
        Choose(open, "Orange HonCom", "25");
        open.Gui.Type("Orange HonCom/Count", "12");
        Choose(open, "Pink StripeV", "75");
        Choose(open, "2LayerShell", negative);

        var prizes = open.Save().Prizes;
        Assert.Equal(new WeightedId[] { new(35, 25), new(89, 75) }.Take(positives), prizes.PositiveMystery);
        Assert.Equal(new WeightedId[] { new(28, 100) }.Take(negatives), prizes.NegativeMystery);
        Assert.Equal((positives > 0 ? 70 : null, negatives > 0 ? 30 : null, 12), (prizes.PositiveMysteryPercent, prizes.NegativeMysteryPercent, prizes.Counts.Hits[2]));
        Assert.Equal(warning is null ? null : Warning, open.Gui.DialogTitle);
        Assert.Contains(warning ?? "", open.Gui.Texts);
    }

    [Fact]
    public void A_double_counter_takes_any_total_and_a_count_for_each_colour()
    {
        var open = WithCandy(165, "Double Counter");
        open.Gui.Click("Candy Color Probability");
        Choose(open, "Yellow", "35");
        open.Gui.Type("Yellow/Count", "123");
        Assert.Equal([new(4, 35, 12)], open.Save().Colors.DoubleCounters);
        Assert.Null(open.Gui.DialogTitle);
    }

    private static OpenEditor WithCandy(int candy, string window)
    {
        var open = new OpenEditor();
        open.Editor.Draft.Set(level => level.PaintCandy(new(4, 4), candy));
        open.Show(window);
        return open;
    }

    private static void Choose(OpenEditor open, string row, string percent)
    {
        open.Gui.Click(row);
        open.Gui.Type($"{row}/Prob", percent);
    }
}
