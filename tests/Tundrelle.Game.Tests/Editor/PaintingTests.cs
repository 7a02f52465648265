using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class PaintingTests
{
    [Fact]
    public void A_cell_is_painted_only_with_a_chosen_code_and_by_a_press_that_began_on_the_grid()
    {
        var open = new OpenEditor();
        open.Press(0, 0);
        Assert.False(open.Editor.Draft.IsChanged);

        open.Gui.Click("43 Jelly");
        Drag(new Vector2(1000, 400), open.Editor.Grid.PixelOf(new(5, 5)));
        Assert.False(open.Editor.Draft.IsChanged);
        Drag(open.Editor.Grid.PixelOf(new(2, 1)), open.Editor.Grid.PixelOf(new(2, 4)));
        Assert.Equal([46, 43, 43, 43, 43, 46, 46, 46, 46], open.Level.Grid.Cells[2].Select(static cell => (int)cell.Code));

        open.Gui.Click("Next");
        open.Press(0, 0);
        Assert.Equal(CellCode.Plain, (int)open.Level.Grid[0, 0].Code);

        void Drag(Vector2 from, Vector2 to)
        {
            open.World.Input.Report(new PointerEvent(PointerPhase.Down, from));
            open.World.Input.ReportDrop(to);
            open.Gui.Pass();
        }
    }

    [Theory]
    [InlineData(true, "Sticks", "Menu")]
    [InlineData(false, "Candy", "Menu")]
    [InlineData(false, "Load")]
    public void A_chosen_cell_is_dropped_by_painting_candies_and_by_a_load(bool isKept, params string[] buttons)
    {
        var open = new OpenEditor();
        open.Gui.Click("43 Jelly");
        foreach (string button in buttons)
            open.Gui.Click(button);
        open.Press(0, 0);
        Assert.Equal(isKept, open.Editor.Draft.IsChanged);
    }

    [Fact]
    public void The_palettes_offer_every_code_once_and_with_a_picture()
    {
        _ = new OpenEditor();
        int[] codes = [.. Enumerable.Range(0, 256).Where(static code => ((CellCode)code).IsKnown)];
        Assert.Equal([.. codes, CellNames.Teleport], CellNames.InUse.Concat(CellNames.Extra).Order());
        Assert.Empty(Game.Board.Elements.Catalogue.All.SelectMany(static element => element.FileIds).Except(CandyNames.All));
        Assert.All(codes.Where(static code => ((CellCode)code).HasGround), static code => Assert.NotEmpty(BoardIcons.Cell(code).Parts));
        Assert.All(CandyNames.All, static id => Assert.NotEmpty(BoardIcons.Candy(id).Parts));
    }

    [Fact]
    public void The_grid_shows_an_unfinished_level_with_the_pictures_of_the_board_and_starts_no_game()
    {
        var open = new OpenEditor(isSeen: true);
        var outside = new Placement(new(11, 11), new(2), new(2));
        open.Editor.Draft.Set(level => level.PaintCell(new(0, 0), 32).PaintCandy(new(0, 1), 3) with { Objects = new() { Worms = [outside] } });
        open.Gui.Pass();

        string[] shown = [.. open.World.DrawOrder.Read().ToArray().Select(static item => item.Visual).OfType<PictureGroup>()
            .SelectMany(static group => group.Pictures).Select(static part => part.Picture.Name)];
        Assert.Single(shown, "SingleStoneBlock");
        Assert.Equal(["Candy_3"], shown.Where(static name => name.StartsWith("Candy_", StringComparison.Ordinal)));
        Assert.Same(open.World, World.Current);
        Assert.Null(GamePlay.instance);
    }

    [Fact]
    public void A_board_shrinks_to_one_cell_grows_to_nine_and_a_larger_one_stays_whole()
    {
        var open = new OpenEditor(LevelDocument.FromText("1 2\n3 4"));
        Repeat(3, "Del Row", "Del Col");
        Assert.Equal((1, 1), (open.Level.Grid.Rows, open.Level.Grid.Columns));
        Repeat(10, "Add Row", "Add Col");
        var grid = open.Save().Grid;
        Assert.Equal((9, 9, 1, new LevelCell(CellCode.Plain)), (grid.Rows, grid.Columns, grid[0, 0].Candy, grid[1, 1]));

        open = new OpenEditor(LevelDocument.OfSide(12));
        Repeat(1, "Add Row", "Sticks");
        open.Press(11, 8);
        grid = open.Save().Grid;
        Assert.Equal((12, 12, new CellPosition(11, 9)), (grid.Rows, grid.Columns, Assert.Single(grid.Sticks).Second));

        void Repeat(int times, params string[] buttons)
            => Enumerable.Repeat(buttons, times).SelectMany(static round => round).ToList().ForEach(open.Gui.Click);
    }

    [Fact]
    public void Teleports_keep_their_numbers_and_a_marker_that_would_change_its_partner_forbids_saving()
    {
        var open = new OpenEditor();
        open.Gui.Click("60 Teleport");
        foreach (int column in new[] { 0, 1, 2, 3, 1 })
            open.Press(8, column);
        Assert.Equal("Teleport 1 (row 8, column 0) lacks its partner 2.", Assert.Single(open.Problems).Text);
        open.Gui.Click("Save");
        Assert.Null(open.FileOf(OpenEditor.NewLevel));
        open.Gui.Click("Ok");

        open.Press(0, 5);
        var saved = open.Save();
        Assert.Equal([new(8, 0), new(0, 5), new(8, 2), new CellPosition(8, 3)], saved.Teleports);
        Assert.Equal(CellCode.Plain, (int)saved.Grid[8, 0].Code);

        open.Press(8, 0);
        open.Press(0, 5);
        Assert.Equal([new(8, 2), new CellPosition(8, 3)], open.Save().Teleports);

        open.Gui.Click("Del Row");
        Assert.Equal(2, open.Problems.Count(static problem => problem.Severity == Severity.Error));
        open.Gui.Click("Problem 2/Remove");
        open.Gui.Click("Problem 1/Remove");
        Assert.Empty(open.Save().Teleports);
    }

    [Fact]
    public void A_click_toggles_a_stick_of_the_chosen_kind_and_replaces_one_of_the_other()
    {
        var open = new OpenEditor();
        open.Gui.Click("Sticks");
        open.Gui.Type("Count", "3");
        open.Press(2, 8);
        open.Press(2, 3);
        open.Press(4, 4);
        open.Press(5, 5);
        open.Press(5, 5);
        open.Gui.Click("NonBreakable V");
        open.Press(2, 3);
        open.Gui.Click("Breakable H");
        open.Gui.Type("Count", "x");
        open.Press(8, 0);
        open.Press(7, 0);
        LevelStick[] sticks = [new(new(4, 4), new(4, 5), true, 3), new(new(2, 3), new(2, 4), false, 0), new(new(7, 0), new(8, 0), true, 1)];
        Assert.Equal(sticks, open.Save().Grid.Sticks);

        open.Editor.Draft.Set(GridEdits.RemoveRow);
        Assert.Equal((Severity.Warning, "Sticks"), (Assert.Single(open.Problems).Severity, open.Problems[0].Window));
        Assert.Equal(sticks[..2], open.Save().Grid.Sticks);
        open.Gui.Click("Reset");
        Assert.Empty(open.Save().Grid.Sticks);
    }
}
