using Tundrelle.Engine.Routines;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Turns;

public class InterruptedMoveTests
{
    private readonly World _world = new();

    [Fact]
    public void An_error_in_a_move_leaves_the_player_a_board_to_play_on()
    {
        _world.Log.Sink = _ => { };
        var board = BoardText.Build(_world, "1 2 3\n2 3 1\n1 1 2");
        board.Counters.moveCount = 5;
        board.Start(Broken());
        Assert.False(InputController.canInput);
        Assert.True(_world.RunUntil(() => InputController.canInput, 20));
        Assert.Equal(5, board.Counters.moveCount);
        Assert.Equal(1, _world.Log.ErrorCount);

        IEnumerator<Wait> Broken()
        {
            board.setVarBeforeMove();
            yield return Wait.Seconds(0.3f);
            throw new InvalidOperationException("planted");
        }
    }
}
