using Tundrelle.Levels;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;
using Xunit;

namespace Tundrelle.Play.Tests.Levels;

public class AssemblyTests
{
    private const string Even = "# . . . #\n. a . a .\n. . b . .\n. . . . .";
    private const string Lopsided = ". . . # #\n. . . . #\n. . . . .\n. . . . .";

    [Theory]
    [InlineData(Even, "w is depth = 2", "..... .www. .www. .....")]
    [InlineData(Even, "w is mark = 1 | up = 0", "..... .w.w. ..... wwwww")]
    [InlineData(Even, "w is above > 0 & below > 1", "..... .www. ..... .....")]
    [InlineData(Even, "w is !(side < 2) & row / 2 = 1", "..... ..... w...w w...w")]
    [InlineData(Even, "w picks 3 of up = 1", "..... ..... w.w.w .....")]
    [InlineData(Even, "w picks 1 1x3 of depth = 2 & mid = 0 & up = 1", "..... ..... .www. .....")]
    [InlineData(Even, "w picks 2 .X/XX of up < 2", "..... ..... .w.w. ww.ww")]
    [InlineData(Lopsided, "w picks 2 of row = 1", "..... w..w. ..... .....")]
    public void A_place_follows_the_outline(string grid, string place, string drawing)
        => Assert.Equal(drawing, Drawn(Fill(grid, $"terrain test: {place}"), 'w'));

    [Fact]
    public void Walls_spare_the_prize_and_no_two_painted_neighbours_match()
    {
        var board = Fill(Even, "terrain box: w is depth = 2\nprize mine: k picks 1 of w & up = 1; k = mine; goal mine jelly\nground snow: w = jelly; goal jelly\npicture rows: colour is row / 2");

        Assert.Equal("..... .www. .w.w. .....", Drawn(board, 'w'));
        Assert.Equal(["#121#", "12121", "43434", "34343"], board.Layout.Grids[0]);
        Assert.Equal(["k = mine", "goal mine jelly", "w = jelly"], board.Statements.Select(static line => line.Text));
    }

    [Fact]
    public void A_boss_is_the_only_goal()
    {
        var board = Fill(Even, "terrain box: w is depth = 2\ntwist mole: goal mole@12:~150; attack every=3 walnut\nground snow: w = jelly; goal jelly\norder candies: goal candy@12:~25");

        Assert.Equal(["goal mole@12:~150", "attack every=3 walnut", "w = jelly"], board.Statements.Select(static line => line.Text));
    }

    [Fact]
    public void A_frame_surrounds_the_prize_and_nothing_covers_a_belt()
    {
        const string Parts = "terrain nest: h is up = 1; w is near = 1\nprize mine: k picks 1 of h; k = mine\ntwist belt: r is up = 2; r = conveyor-left\nwall box: w = box";

        Assert.Equal("..... ..... .w.w. .www.", Drawn(Fill(Even, Parts), 'w'));
    }

    [Fact]
    public void A_stray_cell_of_a_picture_takes_the_colours_around_it()
        => Assert.Equal(["#343#", "34343", "43434", "34343"], Fill(Even, "picture spot: colour is !(mid = 0 & side = 0)").Layout.Grids[0]);

    [Theory]
    [InlineData("terrain test: w is wide = 2", "no measure 'wide'")]
    [InlineData("terrain test: w is (up = 2", "a bracket is not closed")]
    [InlineData("terrain test: w picks 4 2x2 of up < 2", "no room for test")]
    [InlineData("terrain test: w picks 2 .X/X of up < 2", "'.X/X' is no shape")]
    [InlineData("hill test: w is up = 2", "is no kind and name")]
    public void A_wrong_part_is_named(string part, string problem) => Assert.Contains(problem, Assert.Throws<SourceException>(() => Fill(Even, part)).Problem);

    [Theory]
    [InlineData(". . . .\n. # . .\n. . . .", true)]
    [InlineData("# . . .\n. # . .\n. . . .", false)]
    public void A_hole_must_not_touch_the_outside_at_a_corner(string grid, bool isTidy) => Assert.Equal(isTidy, OutlineOf(grid).IsTidy);

    [Theory]
    [InlineData(". . . . .\n. . . . .", true)]
    [InlineData("# # . # #\n. . . . .\n. . . . .", true)]
    [InlineData("# # . # #\n# # . # #\n# . . . #\n. . . . .", true)]
    [InlineData("# # # . # # #\n# # # . # # #\n. . # . # . .\n. . . . . . .", false)]
    [InlineData("# # # . # # #\n# # # . # # #\n. . . . . . .\n. . . . . . .", false)]
    [InlineData("# # . . . # #\n# # . . . # #\n# # . . . # #\n. # . . . # .\n. . . . . . .", false)]
    public void No_outline_reads_as_a_rude_gesture(string grid, bool isSeemly) => Assert.Equal(isSeemly, OutlineOf(grid).IsSeemly);

    [Theory]
    [InlineData(". # . # .\n. . . . .\n. . . . .\n# # . # #", true)]
    [InlineData("# . # . #\n. . . . .\n. . . . .\n. . . . .", false)]
    public void Figures_on_other_feet_may_have_the_same_battlements(string grid, bool haveSame)
        => Assert.Equal(haveSame, OutlineOf(". # . # .\n. . . . .\n. . . . .\n. . . . .").IsBuiltLike(OutlineOf(grid)));

    [Fact]
    public void A_flat_top_is_no_head()
        => Assert.False(OutlineOf(". . . . .\n. . . . .\n. . . . .\n. # # # .").IsBuiltLike(OutlineOf(". . . . .\n. . . . .\n. . . . .\n# . . . #")));

    [Theory]
    [InlineData(". . . . . . .\n. . . . . . .\n# # . . . # #\n# . . . . . #", true)]
    [InlineData(". . . . . . .\n. . . . . . .\n# # . . . # #\n# # . . . # #", true)]
    [InlineData("# # . . . # #\n. . . . . . .\n. . . . . . .\n. . . . . . .", false)]
    [InlineData(". . . . . . .\n. . . . . . .\n. . . . . . .\n# # . . . # #", false)]
    public void A_bowl_a_tree_and_a_goblet_stand_on_a_stem_alike(string grid, bool isStemmed)
        => Assert.Equal(isStemmed, OutlineOf("# . . . . . #\n. . . . . . .\n# # # . # # #\n# . . . . . #").IsBuiltLike(OutlineOf(grid)));

    [Theory]
    [InlineData(". . . . . . .\n. . . # . . .", Foot.Legs)]
    [InlineData(". . . . . . .\n# . . . . . #", Foot.Tip)]
    [InlineData(". . . . . . . .\n# . . . . . . #", Foot.Base)]
    public void A_notch_makes_feet_of_a_base(string grid, Foot foot) => Assert.Equal(foot, OutlineOf(grid).Foot);

    [Fact]
    public void A_narrow_row_on_top_hides_no_likeness()
        => Assert.True(OutlineOf("# # . # #\n# . . . #\n. . . . .\n. . . . .\n# . . . #").IsLike(OutlineOf("# . . . #\n. . . . .\n. . . . .\n# . . . #")));

    [Theory]
    [InlineData("", "test test-left test-right")]
    [InlineData(" left", "test-left")]
    [InlineData(" figure right", "test test-right")]
    public void A_layout_says_which_of_its_outlines_are_used(string chosen, string names)
        => Assert.Equal(names.Split(' '), Outline.Of(LayoutReader.Read($"layout test{chosen}\n{Lopsided}", "test.layout")[0]).Select(static outline => outline.Name));

    private static Outline OutlineOf(string grid) => Outline.Of(LayoutReader.Read($"layout test\n{grid}", "test.layout")[0]).First();

    private static Filling Fill(string grid, string parts) => Assembly.Of(OutlineOf(grid), [.. Part.Read(parts, "test.part")]);

    private static string Drawn(Filling board, char place) => string.Join(' ', board.Layout.Grids.Skip(1).Single(grid => grid.Any(row => row.Contains(place))));
}
