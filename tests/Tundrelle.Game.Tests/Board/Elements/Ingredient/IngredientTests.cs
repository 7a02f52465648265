using Tundrelle.Game.Board.Elements.Ingredient;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class IngredientTests
{
    [Theory]
    [InlineData(new[] { 0, 2 }, "1 0")]
    [InlineData(new[] { 2 }, "1 0, 0 1")]
    [InlineData(new int[0], "1 0, 0 1")]
    public void Exits_are_the_lowest_cells_of_the_listed_columns_or_else_of_all(int[] columns, string exits)
    {
        var board = Read("1 2 #\n3 # #", 1, exits: columns);
        Assert.Equal(exits, string.Join(", ", board.Elements.Get<IngredientElement>().ingExit.Select(static cell => $"{cell._RowID} {cell._ColumnID}")));
    }

    [Fact]
    public void Only_an_ingredient_on_an_exit_is_collected()
    {
        var board = Read("46:49 2 46:49\n. 4 .", 3, exits: [0]);
        board.LetFall();
        Assert.Equal(("1 2", 2), (board.Places<IngredientPiece>(), board.Goals.Left(Objective.Ingredients)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void The_last_ingredient_wins_when_it_arrives_also_in_the_last_move_and_the_move_counts_once(int moves)
    {
        var board = Read("46:49 2 1\n1 1 3", 1);
        board.Counters.moveCount = board.Counters.totalMoves = moves;
        board.Swap("0 2", "1 2");
        Assert.True(board.World.RunUntil(() => board.Outcome.askedOnce, 30));
        Assert.False(board.Outcome.gameOver);
        Assert.InRange(board.Counters.MovesMade, moves == 1 ? 0 : 1, 1);
    }

    [Fact]
    public void Once_the_objective_is_met_an_ingredient_stays_on_its_exit()
    {
        var board = ElementBoard.Read("46:49 2 3", static level => level with
        {
            Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.Score, Objective.Ingredients }, Ingredients = 0 },
        });
        board.LetFall();
        Assert.Equal("0 0", board.Places<IngredientPiece>());
    }

    [Theory]
    [InlineData(". 2 3\n4 5 6", "0 0")]
    [InlineData("1 . 3\n4 5 6", "")]
    [InlineData("1 2 .\n4 5 6", "0 2")]
    [InlineData("1 46:49 .\n4 5 6", "0 1")]
    public void A_board_without_one_gets_it_in_an_exit_column_too(string drawing, string places)
    {
        var board = Read(drawing, 3, entries: [0], exits: [2]);
        board.Top.PushFront(99);
        board.LetFall();
        Assert.Equal(places, board.Places<IngredientPiece>());
    }

    [Fact]
    public void Eleven_ingredients_show_eleven_glasses()
    {
        var board = Read(string.Join(' ', Enumerable.Repeat("46:49", 11)), 1);
        Assert.Equal(11, board.All<IngredientPiece>().DistinctBy(static ingredient => ingredient.Picture).Count());
    }

    private static GamePlay Read(string drawing, int wanted, int[]? entries = null, int[]? exits = null) => ElementBoard.Read(drawing,
        level => (level with { TopEntries = entries is null ? [] : [new(99, 5, [1])] })
            .Asking(Objective.Ingredients, goals => goals with { Ingredients = wanted, IngredientEntries = entries ?? [], IngredientExits = exits ?? [] }));
}
