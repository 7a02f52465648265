using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;
using Tundrelle.Play.Making;
using Xunit;

namespace Tundrelle.Play.Tests.Making;

public class ChamberTests
{
    private const string TwoRooms = ". . . # # # #\n. . . # . . .\n. . . # . . .\n. . . # . . .\n. . . # . . .\n# # # # . . .";
    private const string Stacked = ". . . . .\n. . . . .\n. . . . .\n# # # # #\n. . . . .\n. . . . .\n. . . . .";
    private const string Walled = "a a a # # #\na a a b b b\na a a b b b\na a a b b b";

    [Theory]
    [InlineData(TwoRooms, "w is room = 2 & roof = 0", "....... ....www ....... ....... ....... .......")]
    [InlineData(TwoRooms, "w is floor = 0 & side = 0", "....... ....... ....... ....... .w..... .....w.")]
    [InlineData(Stacked, "w is above = 0", "wwwww ..... ..... ..... wwwww ..... .....")]
    [InlineData(Walled, "w is depth = 2", "...... .w.... .w..w. ......")]
    public void Measures_keep_to_the_room(string grid, string place, string drawing)
    {
        var board = Assembly.Of(OutlineOf(grid), [.. Part.Read($"terrain test: {place}", "test.part")]);

        Assert.Equal(drawing, string.Join(' ', board.Layout.Grids[1]));
    }

    [Theory]
    [InlineData(TwoRooms, "o is room = 1 & floor = 0; i is room = 2 & roof = 0; teleport o i", null)]
    [InlineData(Stacked, "o is room = 1 & floor = 0; i is room = 2 & roof = 0; teleport o i", "idle portal")]
    [InlineData(Stacked, "o is room = 1 & floor = 0 & column < 2; i is room = 2 & roof = 0 & column > 2; teleport o i", "dry column")]
    [InlineData(Stacked, "o is room = 2 & floor = 0; i is room = 1 & roof = 0; teleport o i", "dry column")]
    public void A_passage_leaves_no_column_dry(string grid, string passage, string? fault)
        => Assert.Equal(fault, FaultOf(grid, $"terrain test: w is above = 2\ntwist passage: {passage}"));

    [Theory]
    [InlineData("", "open rooms")]
    [InlineData("\ntwist partition: x is room = 2; x = fence", null)]
    public void Thin_walls_part_rooms_that_touch(string twist, string? fault) => Assert.Equal(fault, FaultOf(Walled + "\na a a b b b", $"terrain test: w is above = 2 | floor = 0{twist}"));

    [Theory]
    [InlineData("")]
    [InlineData("\ngift one: g picks 1 of room = 2 & side = 0 & above = 1; g = stripe-h")]
    public void A_room_with_hardly_anything_but_candies_is_refused(string gift)
        => Assert.Equal("idle room", FaultOf(TwoRooms, $"terrain test: w is above > 1 & side > 0 & room = 1{gift}"));

    private static string? FaultOf(string grid, string parts)
    {
        var outline = OutlineOf(grid);
        return new Looks(outline, Assembly.Of(outline, [.. Part.Read($"{parts}\nwall walnut: w = walnut\npicture calm: colour is 0", "test.part")])).Fault;
    }

    private static Outline OutlineOf(string grid) => Outline.Of(LayoutReader.Read($"layout test rooms\n{grid}", "test.layout")[0]).Single();
}
