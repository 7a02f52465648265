using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.BigBomb;
using Tundrelle.Game.Board.Elements.Bird;
using Tundrelle.Game.Board.Elements.Cone;
using Tundrelle.Game.Board.Elements.IceCake;
using Tundrelle.Game.Board.Elements.Rocket;
using Tundrelle.Game.Board.Elements.Worm;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class PlacementWindowTests
{
    [Theory]
    [InlineData("Bird", "Bird", "2 5 cells", "2,4 3,3 3,4 3,5 4,4")]
    [InlineData("Ice Cake", "Ice Cake", "shape 2 - 9 bombs", "2,3 2,4 2,5 3,3 3,4 3,5 4,3 4,4 4,5")]
    [InlineData("BigBomb", "BigBomb", "shape 1 - 5 bombs", "2,3 2,4 3,3 3,4")]
    [InlineData("Decorative", "Decorative", "V_ID 4 shape2", "2,3 2,4 3,3 3,4")]
    [InlineData("Boss1 - Mole", "Rockets", "shape 1 - 3 x 3 rockets", "2,3 3,3 4,3")]
    [InlineData("Boss2 - Yeti", "Rockets", "shape 4 - Rotated 2 x 2 rockets", "2,3 2,4")]
    [InlineData("Worms", "Worms", "shape 3 - Rotated 3 x 3 worm", "2,3 2,4 2,5")]
    public void A_click_places_the_chosen_shape_which_is_saved_played_and_loaded_again(string window, string kind, string shape, string cells)
    {
        var open = Opened(window, kind);
        open.Gui.Click(shape);
        open.Press(2, 3);
        var saved = open.Save();

        var elements = BoardText.Build(new World(new WorldOptions { Content = TestContent.All }), saved).Elements;
        IEnumerable<BlockManager> covered = kind switch
        {
            "Bird" => elements.Get<BirdElement>().Standing.Single().Cells,
            "Ice Cake" => elements.Get<IceCakeElement>().Standing.Single().Cells,
            "BigBomb" => elements.Get<BigBombElement>().Standing.Single().Cells,
            "Decorative" => elements.Get<ConeElement>().Standing.Single().Cells,
            "Rockets" => elements.Get<RocketElement>().Lying.Single().Cells,
            _ => elements.Get<WormElement>().Lying.Single().Cells,
        };
        Assert.Equal(cells, string.Join(' ', covered.Select(static cell => $"{cell._RowID},{cell._ColumnID}").Order()));

        var again = new OpenEditor(saved);
        again.Show(window);
        Assert.Equal(("2", "3"), (again.Gui["1/Row"].Value, again.Gui["1/Col"].Value));
        Assert.False(again.Editor.Draft.IsChanged);
        again.Press(2, 3);
        Assert.Equivalent(new BoardObjects(), again.Save().Objects, strict: true);
    }

    [Fact]
    public void A_new_ice_cake_asks_for_colours_that_are_sure_to_come_and_others_are_listed()
    {
        var open = new OpenEditor(LevelDocument.FromText("? ? 5 ? ?\n? ? 7 ? ?\n? ? ? ? ?\n? ? ? ? ?") with { Limits = new() { Colors = 4 } });
        open.Show("Ice Cake");
        open.Gui.Click("Ice Cake/Ice Cake");
        open.Press(0, 0);
        Assert.Equal("5,7,5,7,5,7", open.Gui["1/Colors"].Value);
        Assert.Empty(open.Problems);

        open.Gui.Type("1/Colors", "5,7,1,2,1,2");
        Assert.StartsWith("Ice cake 1: a game may lack its colours 1,2;", Assert.Single(open.Problems).Text);
    }

    [Fact]
    public void Birds_set_their_objective_while_one_is_complete_and_keep_their_slots_while_switched_off()
    {
        var open = Opened("Bird");
        Fill(open, 1, "Row 2", "Col 3");
        Assert.Equal((Severity.Warning, "Bird 1: it is half filled and is not saved."), open.Problems.Select(static p => (p.Severity, p.Text)).Single());
        Assert.False(open.Save().Objectives.Has(Objective.Princess));

        Fill(open, 1, "Shape 19");
        foreach (string option in new[] { "1/Flip", "Fill Space", "Double Layer", "Bird/Objective", "Bird/Bird" })
            open.Gui.Click(option);
        Assert.Empty(open.Save().Objects.Princesses);
        open.Gui.Click("Bird/Bird");

        var saved = open.Save();
        Assert.True(saved.Objectives.Has(Objective.Princess));
        Assert.Equal(new(new(new(2, 3), ObjectSize.Shape(19), ObjectSize.Shape(19)), IsFlipped: true), saved.Objects.Princesses.Single());
        Assert.True(saved.Objects is { FillPrincesses: true, PrincessesHaveTwoLayers: true, PrincessesAreObjective: false });
    }

    [Theory]
    [InlineData("Bird", "Row", "x", "not a whole number")]
    [InlineData("Bird", "Col", "-2", "below 0")]
    [InlineData("Bird", "Shape", "20", "not in 1 to 19")]
    [InlineData("Worms", "Row", "9", "Worm 1: row 9, column 1 is outside the board")]
    [InlineData("Ice Cake", "Colors", "1,2,3,4,5", "needs 6 colours, not 5")]
    [InlineData("Ice Cake", "Colors", "1,2,3,4,5,8", "not in 1 to 7")]
    [InlineData("BigBomb", "Counts", "3,3,x,3,3", "not a whole number")]
    [InlineData("Decorative", "ID", "3", "shape 1 has 2 variations")]
    [InlineData("PositiveArea", "width", "9", "reaches beyond the board")]
    public void A_bad_value_stays_in_its_field_is_marked_and_forbids_saving(string window, string field, string text, string reason)
    {
        var open = Opened(window);
        open.Press(1, 1);
        open.Gui.Type($"1/{field}", text);

        Assert.Equal(text, open.Gui[$"1/{field}"].Value);
        Assert.NotNull(open.Gui[$"1/{field}"].Look!.Fault);
        var error = Assert.Single(open.Problems, static problem => problem.Severity == Severity.Error);
        Assert.Equal(window, error.Window);
        Assert.Contains(reason, error.Text);
        Assert.Null(open.Editor.Review.Text);

        open.Gui.Click("1/Clear");
        Assert.DoesNotContain(open.Problems, static problem => problem.Severity == Severity.Error);
    }

    [Fact]
    public void Both_bosses_share_the_rockets_and_one_left_outside_is_listed_once_with_the_boss_of_the_level()
    {
        var open = Opened("Boss1 - Mole", "Rockets");
        open.Press(8, 0);
        open.Editor.Draft.Set(static level => level.RemoveRow() with { Objectives = level.Objectives.Adding(Objective.SecondBoss) });
        open.Show("Boss2 - Yeti");

        Assert.Equal("8", open.Gui["1/Row"].Value);
        Assert.Equal("Boss2 - Yeti", Assert.Single(open.Problems, static problem => problem.Severity == Severity.Error).Window);
    }

    [Fact]
    public void A_loaded_rectangle_and_an_unusual_cake_keep_their_form_when_they_are_moved()
    {
        var (level, place) = (LevelDocument.OfSide(9), new Placement(new(0, 0), new(3), new(2)));
        var open = new OpenEditor(level with { Objects = new() { Rings = [new(place, [new(1, 4), new(2, 7)])] } });
        open.Show("Ice Cake");
        Assert.Equal("3x2", open.Gui["1/Shape"].Value);
        Fill(open, 1, "Row 4");

        var cake = open.Save().Objects.Rings.Single();
        Assert.Equal(place with { Anchor = new(4, 0) }, cake.Place);
        Assert.Equal([new(1, 4), new(2, 7)], cake.Pieces);
    }

    [Fact]
    public void Objects_that_take_the_same_cell_are_named_once_but_an_area_may_lie_under_them()
    {
        var open = Opened("BigBomb");
        open.Press(1, 1);
        open.Show("PositiveArea");
        open.Press(1, 1);
        open.Show("Ice Cake");
        Assert.Contains("Switch on \"Ice Cake\"", open.Gui.Texts);
        open.Gui.Click("Ice Cake/Ice Cake");
        Assert.Contains("Choose a shape and click", open.Gui.Texts);
        open.Press(2, 0);
        Assert.Equal([("BigBomb", "Big bomb 1: it overlaps ice cake 1.")], Overlaps());

        Fill(open, 1, "Col 5");
        Assert.Empty(Overlaps());

        IEnumerable<(string?, string)> Overlaps()
            => open.Problems.Where(static problem => problem.Text.Contains("overlaps")).Select(static problem => (problem.Window, problem.Text));
    }

    [Fact]
    public void A_full_list_takes_no_more()
    {
        var open = Opened("Decorative");
        for (int click = 0; click < 6; click++)
            open.Press(click / 3 * 2, click % 3 * 2);
        Assert.Equal(5, open.Save().Objects.Cones.Count);
    }

    [Theory]
    [InlineData("BigBomb")]
    [InlineData("PositiveArea")]
    public void Powers_are_saved_once_they_total_100(string window)
    {
        var open = Opened(window);
        open.Press(0, 0);
        open.Gui.Click("Wrap");
        open.Gui.Type("Wrap/Prob", "60");
        Assert.Equal(window, Assert.Single(open.Problems, static problem => problem.Severity == Severity.Probability).Window);
        Assert.DoesNotContain("PowerList", open.Editor.Review.Text);

        open.Gui.Type("Wrap/Prob", "100");
        var prizes = open.Save().Prizes;
        Assert.Equal([new(3, 100)], window == "BigBomb" ? prizes.BigBomb : prizes.PositiveArea);
    }

    [Fact]
    public void An_area_is_stretched_from_the_pressed_cell_in_any_direction_and_reset_clears_it()
    {
        var open = Opened("PositiveArea");
        open.Press(3, 5);
        open.Editor.Window.Drag(new(2, 3));
        Assert.Equal(new(new(2, 3), new(2), new(3)), open.Level.Objects.PositiveAreas.Single());

        open.Gui.Pass();
        Fill(open, 2, "Row 7");
        open.Gui.Click("Reset");
        Assert.Empty(open.Level.Objects.PositiveAreas);
        Assert.Empty(open.Problems);
    }

    [Fact]
    public void The_reset_of_the_objectives_empties_the_rockets_but_only_switches_the_worms_off()
    {
        var open = Opened("Worms");
        open.Press(0, 0);
        open.Show("Boss2 - Yeti");
        open.Gui.Click("Rockets");
        open.Press(4, 4);
        open.Gui.Click("Rockets");
        open.Show("Objectives");
        open.Gui.Click("Reset");
        Assert.Empty(open.Level.Objects.Worms);

        open.Show("Boss2 - Yeti");
        open.Gui.Click("Rockets");
        open.Show("Worms");
        open.Gui.Click("Worms/Worms");
        Assert.Equal((0, 1), (open.Level.Objects.Bears.Count, open.Level.Objects.Worms.Count));
    }

    private static OpenEditor Opened(string window, string? kind = null)
    {
        var open = new OpenEditor();
        open.Show(window);
        if (window != "PositiveArea")
            open.Gui.Click($"{window}/{kind ?? window}");
        return open;
    }

    /// <param name="values">Each is a field's label, a space and its text.</param>
    private static void Fill(OpenEditor open, int slot, params string[] values)
    {
        foreach (string[] value in values.Select(static value => value.Split(' ')))
            open.Gui.Type($"{slot}/{value[0]}", value[1]);
    }
}
