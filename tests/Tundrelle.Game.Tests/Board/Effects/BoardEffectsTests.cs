namespace Tundrelle.Game.Tests.Board.Effects;

public class BoardEffectsTests
{
    /// <summary>Whatever flies, sways or hides on the screen, the game goes on as if nobody looked.</summary>
    [Theory]
    [InlineData('1', ' ')]
    [InlineData('|', '-')]
    [InlineData('|', 'W')]
    [InlineData('W', 'W')]
    [InlineData('F', '-')]
    [InlineData('-', 'S')]
    [InlineData('B', ' ')]
    [InlineData('B', 'W')]
    [InlineData('B', 'B')]
    public void A_move_is_the_same_whether_anybody_looks_or_not(char dragged, char other)
    {
        var unseen = Play(headless: true, dragged, other);
        Assert.Equal(unseen, Play(headless: false, dragged, other));
    }

    private static (string Board, int Score, ulong Chance, long Frame) Play(bool headless, char dragged, char other)
    {
        var world = new World(new WorldOptions { Headless = headless, Content = ShippedContent.All, Seed = 3 });
        // A plain candy makes a line of three with those above and below its new place.
        string first = dragged == '1' ? "4" : $"3{dragged}";
        var board = Moves.Board(world, $"""
            1 2 3 1 2 3 1
            3 1 2 3 1 2 3
            2 3 1 4 3 1 2
            1 2 {first} 1{other} 2 3 1
            3 1 2 4 1 2 3
            2 3 1 2 3 1 2
            1 2 3 1 2 3 1
            """);
        board.Swap("3 2", "3 3");
        board.Finish();
        return (BoardText.Write(board), board.Counters.levelScore, world.Rules.State, world.Frame);
    }
}
