using System.Text.RegularExpressions;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class RuleWindowsTests
{
    [Fact]
    public void Objectives_and_orders_reach_the_game()
    {
        var open = Opened("Objectives", "Score", "Ingredient", "Doll", "Boss2", "Order", "Candybag", "SpreadJam", "Red", "Tin");
        Fill(open, ("Score/Target", "4500"), ("Ingredient/Count", "3"), ("Ingredient/Entry", "1,2"), ("Ingredient/Exit", "8"), ("Doll/Count", "4"),
            ("Doll/Entry", "5"), ("Boss2/Health", "40"), ("Red/Count", "2500"), ("Tin/Count", "0"), ("Candybag/Entry", "0,4"));

        var saved = open.Save();
        var (goals, rules) = (saved.Objectives, Played(saved).Rules);
        Assert.Equal([Objective.Score, Objective.Orders, Objective.Ingredients, Objective.SpecialObject, Objective.SecondBoss], goals.Set.Order());
        Assert.Equal([5, 21, 45, 49], rules.orderNo);
        Assert.Equal([250, 10, 10, 0], goals.Orders.Select(static order => order.Count));
        Assert.Equal((4500, 3, 4, 40), (rules.targetScore, goals.Ingredients, goals.SpecialObjects, saved.Bosses.Yeti.Health));
        Assert.Equal([[1, 2], [8], [5], [0, 4]], [goals.IngredientEntries, goals.IngredientExits, goals.SpecialObjectEntries, goals.CandyBagEntries]);

        open.Gui.Click("Ingredient");
        open.Gui.Click("Order");
        Assert.DoesNotMatch("Ingredient|Orders|Candybag", Saved(open));
        open.Gui.Click("Ingredient");
        Assert.Equal("1,2", open.Gui["Ingredient/Entry"].Value);
    }

    [Fact]
    public void A_switch_with_nothing_chosen_is_saved_with_its_first_kind()
    {
        var open = Opened("Objectives", "Order");
        open.Show("From Top");
        open.Gui.Click("From Top");
        Assert.Equal(2, open.Problems.Count);
        var saved = open.Save();
        Assert.Equal([new(0, 10)], saved.Objectives.Orders);
        Assert.Equal([(0, 3, 10)], saved.TopEntries.Select(static entry => (entry.Kind, entry.Count, entry.Intervals.Single())));
    }

    [Fact]
    public void The_objectives_reset_spares_dolls_and_boss_health_and_forgets_hidden_values()
    {
        var open = Opened("Objectives", "Doll", "Boss", "Snow", "Order", "Red");
        Fill(open, ("Doll/Count", "4"), ("Boss/Health", "30"), ("Red/Count", "25"));
        open.Gui.Click("Red");
        open.Gui.Click("Reset");
        Assert.Equal([Objective.SpecialObject], open.Level.Objectives.Set);
        foreach (string name in new[] { "Score", "Boss", "Order", "Red" })
            open.Gui.Click(name);
        Assert.Equal(["1000", "4", "30", "10"], new[] { "Score/Target", "Doll/Count", "Boss/Health", "Red/Count" }.Select(name => open.Gui[name].Value));
    }

    [Fact]
    public void Every_kind_from_the_top_has_one_row_and_is_known_to_the_game()
    {
        var open = Opened("From Top", "From Top");
        foreach (var row in open.Gui.Controls.Where(static control => control.Id.StartsWith("From Top/Kinds/", StringComparison.Ordinal)).ToList())
            open.Gui.Click(row.Id);
        Fill(open, ("drop Auto/AutoMatch", "3/5"), ("Pink Counter/Counters", "7/9"), ("PowerBreak/Counters", "4"), ("Rock/Count", ""), ("Tin/Interval", "0"));

        var top = Played(open.Save()).Top;
        // Ice bags have a window of their own.
        var known = Catalogue.All.SelectMany(static element => element.TopKinds).Where(static kind => kind.Id is not (>= 54 and <= 60)).ToList();
        Assert.Equal(known.Select(static kind => kind.Id).Order(), top.Slots.Select(static slot => slot.Kind).Order());
        Assert.Equal([[3, 5], [10]], [top.Find(62)!.Entry.Intervals, top.Find(1)!.Entry.Intervals]);
        Assert.Equal([[7, 9], [4], [1], [5], []], new[] { 70, 98, 26, 12, 94 }.Select(kind => top.Find(kind)!.Entry.Counters));
        Assert.Equal(3, top.Find(3)!.Left);
    }

    [Fact]
    public void Every_order_that_an_element_counts_has_a_row()
    {
        var open = Opened("Objectives", "Order");
        foreach (var row in open.Gui.Controls.Where(static control => control.Id.StartsWith("Objectives/Orders/", StringComparison.Ordinal)).ToList())
            open.Gui.Click(row.Id);
        // The editor has never offered 28 to 31.
        var orders = Catalogue.All.SelectMany(static element => element.Goals).Select(static look => look.Goal.OrderKind)
            .Where(static kind => kind is >= 0 and not (>= 28 and <= 31));
        Assert.Empty(orders.Except(open.Level.Objectives.Orders.Select(static order => order.Kind)));
    }

    [Fact]
    public void Painted_candies_take_their_counters_and_the_reset_clears_both()
    {
        var open = Opened("Candy", "21 Blue mixer");
        open.Press(0, 0);
        open.Press(2, 3);
        open.Gui.Click("167 Blue charger");
        open.Press(5, 5);
        open.Show("PowerCharger");
        Fill(open, ("Object Counter", "6"), ("Power Inside", "4"));
        open.Show("Counters");
        Fill(open, ("Colour blast/Count", "7,12"), ("Jar/Count", "3"));

        var saved = open.Save();
        Assert.Equal([[7, 12], [], [6], [4]], [saved.Counters.ColorBlasts, saved.Counters.Jars, saved.Counters.PowerChargers, saved.Counters.PowerChargerPowers]);
        Assert.Equal((21, 21, 167), (saved.Grid[0, 0].Candy, saved.Grid[2, 3].Candy, saved.Grid[5, 5].Candy));

        open.Show("Candy");
        open.Gui.Click("Reset");
        Assert.Equal((0, 0, 1), (open.Level.Grid[2, 3].Candy, open.Level.Counters.ColorBlasts.Count, open.Level.Counters.PowerChargers.Count));
    }

    [Fact]
    public void A_counter_leaves_the_file_with_the_last_candy_that_uses_it()
    {
        const string counters = "RockCounter|negBugMove|TimeAddValue|MoveAddValue";
        var open = new OpenEditor();
        open.Editor.Draft.Set(static level => level.PaintCandy(new(0, 0), 12).PaintCandy(new(0, 1), 54).PaintCandy(new(0, 2), 17).PaintCandy(new(0, 3), 18));
        Assert.Equal(4, Regex.Count(Saved(open), $"<({counters})>"));

        var again = new OpenEditor(file: open.FileOf(OpenEditor.NewLevel));
        again.Editor.Draft.Set(static level => level.MapCells(static (_, cell) => cell with { Candy = 0 }));
        Assert.DoesNotMatch(counters, Saved(again));
        again.Editor.Draft.Set(static level => level.PaintCandy(new(0, 3), 18));
        Assert.Equal(5, again.Save().Counters.AddedMoves);
    }

    [Fact]
    public void Ice_bags_are_saved_with_one_list_for_each_bag()
    {
        var open = Opened("Ice Bag", "OnTopIcebag (ie. 2-5-7)");
        Fill(open, ("Green/Count", "3"), ("Green/Bag 1", "2-5"), ("Green/Bag 3", "4"), ("Green/Interval", "6"), ("Green/EntryColumn", "1,7"),
            ("On board/Count", "3"), ("On board/Bag 1", "3,4"), ("On board/Bag 2", "9"), ("ExitColumn (ie. 2,5,7)", "2"));
        Assert.Contains("bag 2 has no counts", Assert.Single(open.Problems).Text);
        Fill(open, ("Green/Bag 2", "3"), ("Green/Count", "2"));

        var saved = open.Save();
        var entry = Played(saved).Top.Find(58)!.Entry;
        Assert.Equal([[2, 5], [3]], entry.Diamonds);
        Assert.Equal((2, 6), (entry.Count, entry.Intervals.Single()));
        Assert.Equal([[3, 4], [9], [1, 7], [2]], [.. saved.Diamonds.OnBoard, saved.Diamonds.Entries[4], saved.Diamonds.Exits]);
        open.Show("Counters");
        Assert.Equal("3,4@9", open.Gui["Icebag/Count"].Value);
    }

    [Theory]
    [InlineData("Green")]
    [InlineData("On board")]
    public void Retyping_the_number_of_ice_bags_keeps_their_counts(string list)
    {
        var open = Opened("Ice Bag", "OnTopIcebag (ie. 2-5-7)");
        Fill(open, ($"{list}/Count", "1"), ($"{list}/Bag 1", "4"), ($"{list}/Count", ""), ($"{list}/Count", "2"));
        Assert.Equal("4", open.Gui[$"{list}/Bag 1"].Value);
    }

    [Fact]
    public void Every_list_with_a_deleted_column_is_marked_and_listed()
    {
        var open = Opened("Ice Bag", "OnTopIcebag (ie. 2-5-7)");
        Fill(open, ("Green/Count", "1"), ("Green/EntryColumn", "8"), ("ExitColumn (ie. 2,5,7)", "2,8"));
        open.Show("Objectives");
        open.Gui.Click("Ingredient");
        open.Gui.Click("Doll");
        Fill(open, ("Ingredient/Count", "2"), ("Ingredient/Entry", "1"), ("Ingredient/Exit", "8"), ("Doll/Count", "2"), ("Doll/Entry", "8"));
        open.Editor.Draft.Set(GridEdits.RemoveColumn);
        open.Gui.Pass();

        Assert.Equal(["Ingredient, Exit", "Doll, Entry", "Green ice bag, EntryColumn", "ExitColumn"], open.Problems.Select(static problem => problem.Text.Split(':')[0]));
        Assert.Equal((null, "column 8 is outside the board"), (open.Gui["Ingredient/Entry"].Look!.Fault, open.Gui["Ingredient/Exit"].Look!.Fault));
        Assert.Null(open.Editor.Review.Text);
    }

    [Fact]
    public void Colour_stages_keep_their_rows_and_one_that_cannot_settle_is_named()
    {
        var open = Opened("ByMove", "Candy Probability By Move");
        Fill(open, ("Interval", "12"), ("Row 1/Move", "5"), ("Row 1/Blue", "40"), ("Row 1/Red", "30"), ("Row 1/Pink", "30"), ("Row 12/Green", "100"), ("Interval", "2"));
        Assert.StartsWith("Row 2: ", Assert.Single(open.Problems).Text);
        Fill(open, ("Interval", "1"));
        Assert.Equal([1, 6, 7], Played(open.Save()).Session.ColorComb);
        Fill(open, ("Interval", "12"));
        Assert.Equal("10", open.Gui["Row 12/Green"].Value);
    }

    [Fact]
    public void A_stage_that_other_colours_join_keeps_its_form_while_it_is_the_only_one()
    {
        var open = new OpenEditor(LevelDocument.OfSide(5) with { Colors = new() { Stages = [new(0, [30, 0, 0, 0, 0, 0, 0])], OthersJoin = true } });
        open.Show("ByMove");
        Fill(open, ("Interval", "2"));
        Assert.False(open.Level.Colors.OthersJoin);
        Fill(open, ("Interval", "1"), ("Row 1/Yellow", "20"));
        Assert.Matches(@"<ColorNo>1,4</ColorNo>\s*<ColorProb>30,20<", Saved(open));
    }

    [Theory]
    [InlineData("Objectives", "Ingredient/Exit", "2,9")]
    [InlineData("Candybag", "Wrap/Prob", "5o")]
    [InlineData("Counters", "Jar/Count", "3,,4")]
    [InlineData("From Top", "Tin/Interval", "3,5")]
    [InlineData("PowerCharger", "Power Inside", "1,5")]
    [InlineData("Ice Bag", "Blue/Bag 1", "2,5")]
    [InlineData("Ice Bag", "On board/Bag 1", "2@5")]
    public void Bad_text_stays_marked_and_refuses_the_save(string window, string name, string text)
    {
        var plain = LevelDocument.OfSide(9);
        var open = new OpenEditor(plain with
        {
            Objectives = plain.Objectives.Adding(Objective.Ingredients) with { Ingredients = 2 },
            TopEntries = [new(1, 3, [10]), new(54, 1, [10])],
            Diamonds = new() { OnBoard = [[4]] },
            Prizes = new() { CandyBag = [new(3, 100)] },
        });
        open.Show(window);
        open.Gui.Type(name, text);
        Assert.Equal(text, open.Gui[name].Value);
        Assert.NotNull(open.Gui[name].Look!.Fault);
        open.Show("Menu");
        Assert.Equal([(Severity.Error, window)], open.Problems.Select(static problem => (problem.Severity, problem.Window)));
        open.Gui.Click("Save");
        Assert.Equal("The level was not saved", open.Gui.DialogTitle);
    }

    [Theory]
    [InlineData("Objectives", "Orders", 42, "Order")]
    [InlineData("From Top", "Kinds", 89, "From Top")]
    [InlineData("MysteryObj", "Positive outcomes", 58, "Positive Probablity")]
    [InlineData("MysteryObj", "Negative outcomes", 29, "Negative Probablity")]
    [InlineData("CounterObj", "Counter object spaces", 35, "Counter Object Probablity")]
    public void Every_row_shows_a_picture_of_the_game(string window, string list, int count, string mainSwitch)
    {
        var open = Opened(window, mainSwitch);
        var rows = open.Gui.Controls.Where(control => control.Id.StartsWith($"{window}/{list}/", StringComparison.Ordinal) && control.Look is null).ToList();
        Assert.Equal(count, rows.Count);
        var missing = open.World.Content.Pictures.Missing;
        Assert.Empty(rows.Where(row => row.Icon!.Parts is var parts && (parts.Length == 0 || parts[0].Picture == missing)).Select(static row => row.Id));
    }

    private static OpenEditor Opened(string window, params string[] clicks)
    {
        var open = new OpenEditor();
        open.Show(window);
        foreach (string name in clicks)
            open.Gui.Click(name);
        return open;
    }

    private static void Fill(OpenEditor open, params (string Field, string Text)[] texts)
    {
        foreach (var (field, text) in texts)
            open.Gui.Type(field, text);
    }

    private static string Saved(OpenEditor open)
    {
        open.Save();
        return open.FileOf(OpenEditor.NewLevel)!;
    }

    private static GamePlay Played(LevelDocument level) => BoardText.Build(new World(new WorldOptions { Content = TestContent.All }), level);
}
