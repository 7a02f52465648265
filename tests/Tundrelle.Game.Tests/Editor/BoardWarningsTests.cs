using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class BoardWarningsTests
{
    [Theory]
    [InlineData("Snow", 40)]
    [InlineData("Wallnut", 14)]
    [InlineData("Ice Tray", 48)]
    public void An_objective_needs_its_layer_on_the_board(string objective, byte code)
    {
        var open = new OpenEditor();
        open.Show("Objectives");
        open.Gui.Click(objective);
        Assert.Equal($"{objective} is an objective, but the board has none.", Assert.Single(open.Problems).Text);

        open.Editor.Draft.Set(level => level.MapCells((place, cell) => place == new CellPosition(2, 2) ? cell with { Code = new(code) } : cell));
        Assert.Empty(open.Problems);
    }

    [Fact]
    public void A_save_counts_the_layers_of_every_cell_as_the_game_does()
    {
        var open = new OpenEditor();
        open.Show("Objectives");
        open.Gui.Click("Snow");
        open.Gui.Click("Wallnut");
        foreach (byte code in Enumerable.Range(3, 56).Where(static code => code != 49).Select(static code => (byte)code))
        {
            open.World.Enter();
            open.Editor.Draft.Set(level => level.MapCells((place, cell) => place == new CellPosition(2, 2) ? cell with { Code = new(code) } : cell));
            var saved = LevelDocument.Read(open.Editor.Review.Text!, "level");
            var counters = BoardText.Build(new World(new WorldOptions { Content = TestContent.All }), saved).Counters;
            Assert.Equal((code, counters.jellyCounter, counters.stoneCounter), (code, saved.Objectives.JellyLayers ?? 0, saved.Objectives.StoneLayers ?? 0));
        }
    }

    [Fact]
    public void Preset_candies_that_match_at_the_start_are_named_with_their_place()
    {
        var open = new OpenEditor();
        open.Editor.Draft.Set(static level => level.PaintCandy(new(2, 0), 1).PaintCandy(new(2, 1), 1));
        Assert.Empty(open.Problems);

        open.Editor.Draft.Set(static level => level.PaintCandy(new(2, 2), 1));
        var problem = Assert.Single(open.Problems);
        Assert.Equal((Severity.Warning, "Candy"), (problem.Severity, problem.Window));
        Assert.Contains("row 2", problem.Text);
    }

    [Fact]
    public void A_level_that_its_opening_wins_is_named()
    {
        var open = new OpenEditor();
        open.Editor.Draft.Set(static level => level.MapCells(static (place, cell) => place.Row > 4 ? cell with { Candy = 4 } : cell));
        Assert.Contains(open.Problems, static problem => problem.Window == "Objectives" && problem.Text.Contains("before the first move"));
    }

    [Theory]
    [InlineData(33, 1)]
    [InlineData(34, 2)]
    [InlineData(46, 3)]
    public void An_order_is_named_that_asks_for_more_than_the_board_can_ever_have(int kind, int supply)
    {
        var open = OpenWithFewObjects();
        Assert.False(NamesOrder(open, kind, supply));
        Assert.True(NamesOrder(open, kind, supply + 1));
    }

    [Fact]
    public void Any_number_of_licorice_may_be_ordered() => Assert.False(NamesOrder(OpenWithFewObjects(), kind: 21, count: 1000));

    [Theory]
    [InlineData(40, 102)]
    [InlineData(46, 134)]
    public void An_order_is_named_whose_pieces_need_a_colour_that_a_game_may_lack(int kind, int piece)
    {
        var open = new OpenEditor(LevelDocument.OfSide(5) with { Limits = new() { Colors = 4 } });
        open.Editor.Draft.Set(level => level.PaintCandy(new(0, 2), piece) with
        {
            Objectives = new() { Set = new HashSet<Objective> { Objective.Orders }, Orders = [new(kind, 1)] },
        });
        Assert.Contains(open.Problems, IsAboutColors);

        open.Editor.Draft.Set(static level => level.PaintCandy(new(4, 4), 3));
        Assert.DoesNotContain(open.Problems, IsAboutColors);

        static bool IsAboutColors(Problem problem) => problem.Text.Contains("a game may lack Chocolate candies");
    }

    [Fact]
    public void Star_scores_that_do_not_rise_are_named()
    {
        var open = new OpenEditor();
        Assert.Equal(("Menu", $"{OpenEditor.StarProblem}: 0, 0, 0."), (open.Editor.Review.Problems[0].Window, open.Editor.Review.Problems[0].Text));
        foreach (int star in new[] { 1, 2, 3 })
            open.Gui.Type($"{star} Star", $"{star}000");
        Assert.Empty(open.Editor.Review.Problems);
    }

    private static OpenEditor OpenWithFewObjects()
    {
        var cake = new Ring(new(new(6, 6), ObjectSize.Shape(1), ObjectSize.Shape(1)), [new(1, 3)]);
        var open = new OpenEditor();
        open.Editor.Draft.Set(level => level with { Objects = new() { Rings = [cake] } });
        open.Editor.Draft.Set(static level => level.PaintCell(new(0, 0), 15).PaintCell(new(0, 1), 35));
        open.Editor.Draft.Set(static level => level.PaintCandy(new(1, 0), 132).PaintCandy(new(1, 2), 133).PaintCandy(new(1, 4), 138));
        return open;
    }

    private static bool NamesOrder(OpenEditor open, int kind, int count)
    {
        open.Editor.Draft.Set(level => level with { Objectives = new() { Set = new HashSet<Objective> { Objective.Orders }, Orders = [new(kind, count)] } });
        return open.Problems.Any(static problem => problem.Window == "Objectives" && problem.Text.Contains("are ordered"));
    }
}
