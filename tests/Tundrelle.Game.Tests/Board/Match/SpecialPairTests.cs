namespace Tundrelle.Game.Tests.Board.Match;

/// <summary>
/// Two specials side by side in the middle of a board without any other match. The left one is dragged onto the right one,
/// whose place is the centre of what follows: row 3, column 3.
/// </summary>
public class SpecialPairTests
{
    private const string Whole = """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        """;

    private const string Cross = """
        o o o . o o o
        o o o . o o o
        o o o . o o o
        . . . . . . .
        o o o . o o o
        o o o . o o o
        o o o . o o o
        """;

    private const string ThickCross = """
        o o . . . o o
        o o . . . o o
        . . . . . . .
        . . . . . . .
        . . . . . . .
        o o . . . o o
        o o . . . o o
        """;

    private const string ThreeColumns = """
        o o . . . o o
        o o . . . o o
        o o . . . o o
        o o . . . o o
        o o . . . o o
        o o . . . o o
        o o . . . o o
        """;

    private const string ThreeRows = """
        o o o o o o o
        o o o o o o o
        . . . . . . .
        . . . . . . .
        . . . . . . .
        o o o o o o o
        o o o o o o o
        """;

    private const string ThickCrossAndSquare = """
        o o . . . o o
        o . . . . . o
        . . . . . . .
        . . . . . . .
        . . . . . . .
        o . . . . . o
        o o . . . o o
        """;

    private const string CrossAndSquare = """
        o o o . o o o
        o . . . . . o
        o . . . . . o
        . . . . . . .
        o . . . . . o
        o . . . . . o
        o o o . o o o
        """;

    /// <summary>The second candy waits in the middle for its own blast.</summary>
    private const string SquareOfFive = """
        o o o o o o o
        o . . . . . o
        o . . . . . o
        o . . o . . o
        o . . . . . o
        o . . . . . o
        o o o o o o o
        """;

    private const string OnlyTheTwo = """
        o o o o o o o
        o o o o o o o
        o o o o o o o
        o o . . o o o
        o o o o o o o
        o o o o o o o
        o o o o o o o
        """;

    /// <summary>What the pair itself pays, and 25 points for each candy.</summary>
    public static TheoryData<char, char, string, int> Pairs => new()
    {
        { '|', '-', Cross, 3500 + 13 * 25 },
        { '|', '|', Cross, 3500 + 13 * 25 },
        { '|', 'W', ThickCross, 7000 + 33 * 25 },
        { 'W', '-', ThickCross, 7000 + 33 * 25 },
        { '+', '+', ThickCross, 12500 + 33 * 25 },
        { 'F', '-', ThickCross, 7000 + 33 * 25 },
        { '+', 'F', ThickCross, 7000 + 33 * 25 },
        { 'F', 'F', ThickCrossAndSquare, 7000 + 37 * 25 },
        { 'W', '+', CrossAndSquare, 7500 + 29 * 25 },
        { '|', '+', ThreeColumns, 5000 + 21 * 25 },
        { '-', '+', ThreeRows, 5000 + 21 * 25 },
        { '-', 'S', ThreeRows, 1100 + 21 * 25 },
        { 'W', 'S', OnlyTheTwo, 100 + 2 * 25 },
        { 'S', 'S', Whole, 5200 + 49 * 25 },
        { 'W', 'W', SquareOfFive, 10000 + 25 * 25 },
        { 'B', 'B', Whole, 15000 + 49 * 25 },
        { 'B', 'S', OnlyTheTwo, 100 + 2 * 25 },
    };

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Clears_its_cells_and_pays_its_points(char dragged, char other, string left, int score)
    {
        var board = Moves.Board(new World(), $"""
            1 2 3 1 2 3 1
            3 1 2 3 1 2 3
            2 3 1 2 3 1 2
            1 2 3{dragged} 1{other} 2 3 1
            3 1 2 3 1 2 3
            2 3 1 2 3 1 2
            1 2 3 1 2 3 1
            """);
        board.Swap("3 2", "3 3");
        Assert.Equal(left, Holes(board.BeforeTheFall()));
        Assert.Equal(score, board.Counters.levelScore);
        board.Finish();
        Assert.Equal(9, board.Counters.moveCount);
    }

    [Fact]
    public void The_second_of_two_wrapped_candies_blasts_again_where_it_lands()
    {
        var board = Moves.Board(new World(), """
            1 2 3 1 2
            3 1 2 3 1
            2 3W 1W 2 3
            1 2 3 1 2
            3 1 2 3 1
            """);
        var survivor = board.At("2 1")._Candy!;
        board.Swap("2 1", "2 2");
        board.BeforeTheFall();
        Assert.True(board.World.RunUntil(() => survivor is { IsPlain: true, Object.Active: true }, 20));
        Assert.Equal("4 2", board.GetBlockFromCandy(survivor)!._Block.Name.Replace('_', ' '));
        Assert.Equal("""
            o o o o o
            o o o o o
            o o o o o
            o . . . o
            o . . . o
            """, Holes(board.BeforeTheFall()));
        board.Finish();
    }

    private static string Holes(string board)
        => string.Join('\n', board.Split('\n').Select(row => string.Join(' ', row.Split(' ').Select(cell => cell == "." ? "." : "o"))));
}
