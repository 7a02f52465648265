using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class MovementWindowTests
{
    [Fact]
    public void Conveyors_are_saved_with_direction_interval_and_mode_and_keep_them_while_off()
    {
        var open = Opened("MoveCandy", "Move Row", "Move Column", "2/Row/2", "2/Row/R", "5/Column/5", "Time");
        open.Gui.Type("2/Row/Interval", "3");
        open.Gui.Type("5/Column/Interval", "0");
        Click(open, "2/Row/2", "2/Row/2", "Move Row", "Move Row");

        var belts = open.Save().Conveyors;
        Assert.Equal([new(2, 1, 3)], belts.Rows);
        Assert.Equal([new(5, 0, 10)], belts.Columns);
        Assert.Equal(ConveyorMode.Time, belts.Mode);

        Click(open, "Move Row", "Move Column");
        open.Save();
        Assert.DoesNotContain("Swipe", open.FileOf(OpenEditor.NewLevel));
        Click(open, "Reset", "Move Row", "2/Row/2");
        Assert.Equal((new Conveyor(2, 0, 10), ConveyorMode.Moves), (open.Level.Conveyors.Rows.Single(), open.Level.Conveyors.Mode));
    }

    [Fact]
    public void A_conveyor_outside_the_board_is_listed_and_the_first_row_moves_in_its_place()
    {
        var open = Opened("MoveCandy", "Move Row", "8/Row/8");
        open.Editor.Draft.Set(GridEdits.RemoveRow);
        Assert.Contains(open.Problems, static problem => problem is { Window: "MoveCandy", Text: "Row 8 is outside the board: its conveyor is not saved." });

        var belts = open.Save().Conveyors;
        Assert.Equal((new Conveyor(0, 0, 10), ConveyorMode.Moves), (belts.Rows.Single(), belts.Mode));
    }

    [Theory]
    [InlineData("MovingObj")]
    [InlineData("Menu")]
    public void Moving_objects_are_saved_and_a_reset_switches_them_off_with_their_values(string resetIn)
    {
        string[] switches = ["MovingObjectFromTop", "MovingObjectFromBottom", "On Board Moving Up"];
        var open = Opened("MovingObj", [.. switches, "Top/Orange/Orange", "Bottom/Pink/Pink"]);
        foreach (var (field, text) in new[] { ("Orange/Count", "4"), ("Orange/Interval", "3/5"), ("Orange/AddMove", "2"), ("Exit At Top", "0,8"), ("Ids", "1,3") })
            open.Gui.Type(field, text);
        var expected = new MovingObjects { FromTop = [new(1, 4, [3, 5], 2)], FromBottom = [new(6, 10, [10], 0)], TopExits = [0, 8], Upwards = [1, 3] };
        Assert.Equivalent(expected, open.Save().MovingObjects, strict: true);

        Click(open, "Top/Orange/Orange", "On Board Moving Up");
        open.Show(resetIn);
        open.Gui.Click("Reset");
        Assert.Equivalent(new MovingObjects(), open.Level.MovingObjects, strict: true);
        open.Show("MovingObj");
        Click(open, [.. switches, "Top/Orange/Orange"]);
        Assert.Equivalent(expected with { TopExits = [] }, open.Level.MovingObjects, strict: true);
    }

    [Fact]
    public void An_exit_that_the_board_has_lost_is_marked_and_forbids_saving()
    {
        var open = Opened("MovingObj");
        open.Gui.Type("Exit At Bottom", "8");
        open.Editor.Draft.Set(GridEdits.RemoveColumn);
        open.Gui.Pass();
        Assert.NotNull(open.Gui["Exit At Bottom"].Look!.Fault);
        Assert.True(open.Problems is [{ Severity: Severity.Error, Window: "MovingObj" }]);
    }

    private static OpenEditor Opened(string window, params string[] clicks)
    {
        var open = new OpenEditor();
        open.Show(window);
        Click(open, clicks);
        return open;
    }

    private static void Click(OpenEditor open, params string[] controls) => Array.ForEach(controls, open.Gui.Click);
}
