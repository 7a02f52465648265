using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;
using Tundrelle.Play.Making;
using Xunit;

namespace Tundrelle.Play.Tests.Making;

public class LooksTests
{
    private const string Box = ". . . . . . . . .";
    private const string Jars = "prize jars: k picks 3 of h; k = jar";
    private const string Cherries = "prize cherries: k picks 5 of h; k = cherry";

    [Theory]
    [InlineData("w is depth = 2; h is depth > 2", Jars, null)]
    [InlineData("w is (up + side) % 2 = 0 & up < 4; h is up > 4", Jars, null)]
    [InlineData("w is up < column; h is up > 6", Jars, "lopsided")]
    [InlineData("w is up = 1 & side < 2; h is up > 4", Jars, "few walls")]
    [InlineData("w is up = 1 | up = 4 & side = 4; h is up > 4", Jars, "crumbs")]
    [InlineData("w is up = side; h is up > 4", Jars, "crumbs")]
    [InlineData("w is up = 1; h is up > 4", Jars, "single row")]
    [InlineData("w is up = 1 | up = 2; h is up > 4", Jars, "shut")]
    [InlineData("w is up = 1 | up = 2 & side > 0; h is up > 4", Jars, null)]
    [InlineData("w is up = 1; h is up > 4", Jars + "\ntwist frogs: f picks 2 of up = 3; f = frog", "scattered pieces")]
    [InlineData("w is up < 2 & side > 0 | up = 2 & side = 4; h is up > 4", Jars + "\ntwist belt: r is up = 3; r = conveyor-left", null)]
    [InlineData("w is up < 2 & side > 0; h is up > 4", "prize birds: k picks 2 2x2 of h; k = bird\ntwist belt: r is up = 6; r = conveyor-left", "broken belt")]
    [InlineData("w is up = 1 | up = 2 & side = 4; h is up = 4 & side < 3", "twist fence: f is h; f = fence:2", null)]
    [InlineData("w is up = 1; h is up = 4 & side < 3 | up = 5 & side = 0", "twist fence: f is h; f = fence:2", "crooked fence")]
    [InlineData("h is up > 4", Jars, "bare")]
    [InlineData("h is up > 4", Cherries + "\ngift plus: t picks 1 2x3 of up < 4; t = plus", "dull")]
    [InlineData("w is depth = 2; h is depth > 2", Jars + "\nground ice: g is up = 4 & side = 4; g = jelly", "loose jelly")]
    [InlineData("w is depth = 2; h is depth > 2", "twist portal: i is up = 3 & side = 4; o is above = 0 & side = 4; teleport o i", "idle portal")]
    [InlineData("w is up = 4 | up = 3 & side > 2; h is up < 3", "twist portal: i is up = 3 & side = 0; o is above = 0 & side = 0; teleport o i", null)]
    [InlineData("w is up = 1 | up = 4; h is up > 4", Jars, "dull")]
    [InlineData("h is up > 1 & up < 6", "prize cake: k picks 1 3x3 of h; k = ice-cake@12:10", "dull")]
    [InlineData("w is up < 3 & side > 1 | up > 2 & up < 7 & side = 0; h is up > 7", "gift plus: t picks 1 of up = 7; t = plus", "unseemly")]
    [InlineData("w is side < 4 & up = 1 | side < 2 & up > 1 & up < 6; h is up > 6", Jars, "unseemly")]
    [InlineData("w is side < 4 & up = 1 | side < 2 & up > 1 & up < 4; h is up > 6", Jars, null)]
    [InlineData("w is side < 4 & up = 1 | side = 0 & up > 1 & up < 4; h is up > 3", "prize birds: k picks 2 2x2 of row = 1 | row = 2; k = bird", "unseemly")]
    [InlineData("w is up = 1 & side < 4 | up = 6 & side = 0 | up > 1 & up < 6 & side = 1; h is up > 6", Jars, "unseemly")]
    [InlineData("w is up = 1 & side < 4 | up = 4 & side = 0 | up > 1 & up < 4 & side = 1; h is up > 6", Jars, null)]
    [InlineData("w is up = 2 & side > 0 & side < 3 | up = 3 & side = 1; h is up > 6", Cherries, "unseemly")]
    [InlineData("w is mid < 2 & side > 0 & side < 4 & !(row = 5 & side = 3); h is up > 6", Cherries, "unseemly")]
    [InlineData("w is mid < 2 & side > 0 & side < 4 & !(row > 3 & side > 1); h is up > 6", Cherries, null)]
    public void A_careless_board_is_refused(string terrain, string parts, string? fault)
        => Assert.Equal(fault, FaultOf(Enumerable.Repeat(Box, 9), terrain, parts));

    [Theory]
    [InlineData("# # . . . . . # #", Box, "w is up = 0 | up = 1 & side = 4", "bird", "unseemly")]
    [InlineData(". . . # # # . . .", ". . . # # # . . .", "w is up = 0 | up = 1 & side = 4", "bird", "unseemly")]
    [InlineData("# . . . . . . . #", Box, "w is up = 0 | up = 1 & side = 4", "bird", null)]
    [InlineData("# . . . . . . . #", Box, "w is up = 0 | up = 1 & side = 4", "ice-cake", "unseemly")]
    [InlineData("# . . . . . . . #", "# . . . . . . . #", "w is up = 0 | up = 1 & side = 3", "ice-cake", null)]
    [InlineData("# # . . . . . # #", Box, "w is up > 2 & side = 4 | up = 6", "bird", null)]
    [InlineData("# # . . . . . # #", Box, "w is up > 2 & side = 4 | up = 6", "ice-cake", "unseemly")]
    [InlineData("# # . . . . . # #", Box, "w is near = 1", "ice-cake", null)]
    public void Two_large_pieces_on_a_body_need_walls_around_them(string waist, string foot, string terrain, string piece, string? fault)
        => Assert.Equal(fault, FaultOf([Box, Box, Box, Box, Box, waist, foot, foot], terrain, $"prize pair: k picks 2 2x2 of row > 1 & row < 4 & side < 3; k = {piece}"));

    [Theory]
    [InlineData("1 1x3", "1 of XXX")]
    [InlineData("1 X.X/.X.", "1 of X.X/.X.")]
    [InlineData("1 .X./X.X", "1 of .X./X.X")]
    [InlineData("2 X./.X", "2 of X./.X")]
    [InlineData("3", "3 of X")]
    public void Pieces_in_another_shape_are_another_formation(string picked, string formation)
        => Assert.Equal(formation, Looks.FormationOf(Fill(Enumerable.Repeat(Box, 9), "w is up = 0; h is up > 2", $"prize jars: k picks {picked} of h; k = jar").Filling));

    private static string? FaultOf(IEnumerable<string> figure, string terrain, string parts)
    {
        var (outline, filling) = Fill(figure, terrain, parts);
        return new Looks(outline, filling).Fault;
    }

    private static (Outline Outline, Filling Filling) Fill(IEnumerable<string> figure, string terrain, string parts)
    {
        var outline = Outline.Of(LayoutReader.Read($"layout test\n{string.Join('\n', figure)}", "test.layout")[0]).Single();
        return (outline, Assembly.Of(outline, [.. Part.Read($"terrain test: {terrain}\n{parts}\nwall walnut: w = walnut\npicture calm: colour is 0", "test.part")]));
    }
}
