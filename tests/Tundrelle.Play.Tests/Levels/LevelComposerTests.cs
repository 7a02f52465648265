using Tundrelle.Game.Board.Elements.Bird;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Levels;

public class LevelComposerTests
{
    private const string Grid = """
        a . . . #
        . b b . .
        . b b . 2
        c . . d _
        """;

    [Theory]
    [InlineData("jelly:2", 42, 0)]
    [InlineData("jelly empty", 45, 0)]
    [InlineData("wire jelly candy@2", 40, 3)]
    [InlineData("walnut:4 jelly:2 color-bomb", 3, 8)]
    [InlineData("walnut:2 empty", 29, 0)]
    [InlineData("wafer jelly empty", 57, 0)]
    [InlineData("jam", 20, 0)]
    [InlineData("balloon:4", 33, 0)]
    [InlineData("cloud:3", 52, 0)]
    [InlineData("stripe-v@2", 46, 62)]
    [InlineData("plus@1", 46, 35)]
    [InlineData("butterfly@3", 46, 132)]
    public void A_place_becomes_the_codes_of_the_level_file(string things, int code, int candy)
        => Assert.Equal(new LevelCell(code, candy), Compose($"a = {things}").Grid[0, 0]);

    [Fact]
    public void A_mirrored_level_takes_its_objects_and_ways_along()
    {
        var level = Compose("b = ice-cake@12:9; a = stick-right:2 conveyor-right ice-bag-exit; teleport c d; c = mixer:5; d = mixer:7", isMirrored: true);

        Assert.Equal((0, 3, 47), (level.Grid[0, 0].Code.Value, level.Grid[2, 0].Candy, level.Grid[3, 0].Code.Value));
        Assert.Equal(new CellPosition(1, 2), Assert.Single(level.Objects.Rings).Place.Anchor);
        Assert.Equal([new RingPiece(7, 9), new RingPiece(3, 9)], level.Objects.Rings[0].Pieces);
        Assert.Equal(new LevelStick(new(0, 3), new(0, 4), true, 2), Assert.Single(level.Grid.Sticks));
        Assert.Equal(new Conveyor(0, 0, 2), Assert.Single(level.Conveyors.Rows));
        Assert.Equal([4], level.Diamonds.Exits);
        Assert.Equal([new CellPosition(3, 4), new CellPosition(3, 1)], level.Teleports);
        Assert.Equal([7, 5], level.Counters.ColorBlasts);
    }

    [Fact]
    public void Goals_follow_the_size_the_palette_and_the_board()
    {
        var level = Compose("goal candy@12:~30 licorice stripe:4; a = thick-licorice; b = licorice", size: 125);

        Assert.Equal([(6, 38), (2, 38), (21, 5), (17, 4)], level.Objectives.Orders.Select(static order => (order.Kind, order.Count)));
    }

    [Fact]
    public void Drops_with_and_without_a_counter_keep_their_own_numbers()
    {
        var level = Compose("drop rock total=2 every=5; drop mixer@2:14 total=3 every=4/9; drop ice-bag@1:2/4 total=1 every=3");

        Assert.Equal([(3, 2), (14, 3), (60, 1)], level.TopEntries.Select(static entry => (entry.Kind, entry.Count)));
        Assert.Equal([4, 9], level.TopEntries[1].Intervals);
        Assert.Equal([14], level.TopEntries[1].Counters);
        Assert.Equal([2, 4], Assert.Single(level.TopEntries[2].Diamonds));
    }

    [Fact]
    public void A_piece_that_is_coloured_late_has_no_neighbour_of_its_colour()
    {
        var grid = Compose("d = cherry@1").Grid;

        Assert.All([grid[3, 2].Candy, grid[2, 3].Candy], static candy => Assert.Contains(candy, (int[])[3, 1, 4]));
    }

    [Fact]
    public void Bands_of_another_colour_cross_a_large_field_and_meet_in_its_middle()
    {
        var grid = Compose("", grid: "1 2 1 2 1\n2 1 2 1 2\n1 2 1 2 1", colors: [7, 3, 1, 4, 2]).Grid;

        Assert.Equal([7, 3, 2, 3, 7, 2, 7, 3, 7, 2, 7, 2, 7, 2, 7], from row in Enumerable.Range(0, 3) from column in Enumerable.Range(0, 5) select grid[row, column].Candy);
    }

    [Fact]
    public void Every_bird_of_the_game_can_be_drawn_and_mirrored()
    {
        const int Side = 5;
        var places = Enumerable.Range(0, Side).SelectMany(static row => Enumerable.Range(0, Side).Select(column => new CellPosition(row, column))).ToList();
        foreach (int shape in Enumerable.Range(1, Bird.Shapes))
        {
            var drawn = Bird.FootprintOf(shape, new(0, 0)).Positions().ToHashSet();
            string grid = string.Join('\n', places.Chunk(Side).Select(row => string.Join(' ', row.Select(cell => drawn.Contains(cell) ? 'a' : '.'))));

            var bird = new Bird(Assert.Single(Compose("a = bird", isMirrored: true, grid: grid).Objects.Princesses));

            Assert.Equal(drawn, bird.Footprint.Positions().Select(static cell => new CellPosition(cell.Row, Side - 1 - cell.Column)).ToHashSet());
        }
    }

    [Fact]
    public void Birds_of_one_shape_show_its_pictures_in_turn()
        => Assert.Equal([12, 16, 12], Compose("a = bird", grid: ". a . . a . . a\na a . a a . a a").Objects.Princesses.Select(static placed => new Bird(placed).Shape));

    [Theory]
    [InlineData("x = jelly", "no place 'x'")]
    [InlineData("a = jely", "jely is nothing")]
    [InlineData("a = walnut:5", "5 is above 4")]
    [InlineData("a = ice-cake", "has no shape X")]
    [InlineData("a = rock@1", "has no colour")]
    [InlineData("drop mine total=1 every=2", "cannot drop in")]
    [InlineData("drop rock every=2", "needs total=N")]
    [InlineData("goal cage", "needs a number")]
    [InlineData("teleport a b", "1 entries, but 4 exits")]
    [InlineData("gaol jelly", "begins no statement")]
    public void A_wrong_statement_is_named_with_its_line(string statement, string problem)
    {
        var fault = Assert.Throws<SourceException>(() => Compose(statement));

        Assert.Contains(problem, fault.Problem);
        Assert.Equal(2, fault.Line.Number);
    }

    /// <summary>The level as the game reads it. Its colours are pink, purple, blue and yellow, unless others are named.</summary>
    private static LevelDocument Compose(string statements, bool isMirrored = false, int size = 100, string grid = Grid, int[]? colors = null)
    {
        var filling = Boards.Fill(grid, $"goal score:1\n{statements}");
        return LevelChoice.OfRecipe(new Recipe(filling, colors ?? [7, 3, 1, 4]) { IsMirrored = isMirrored, Size = size }).Document;
    }
}
