using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Gravity;

public class RefillTests
{
    /// <summary>
    /// The columns beside it leave the third column two colours, which take turns as long as new candies avoid their
    /// neighbours. It feeds the cells under the roof from the side, and the same colour fills the bottom row each time.
    /// </summary>
    [Fact]
    public void A_long_cascade_of_four_colours_ends()
    {
        var board = BoardText.Build(new World(), """
            1 3 2 4
            2 4 1 3
            O O 2 4
            . . 1 3
            . 2 2 4
            """, colors: 4);
        board.Rules.targetScore = int.MaxValue;
        board.Rules.Open(Objective.Score);
        board.Move.matches = 30;
        board.LetFall();
    }
}
