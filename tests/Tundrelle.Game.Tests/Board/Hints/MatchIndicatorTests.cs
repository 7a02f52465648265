using System.Numerics;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Hints;

public class MatchIndicatorTests
{
    private readonly World _world = new(new WorldOptions { Headless = false, Content = ShippedContent.All });

    [Fact]
    public void A_hint_lets_candies_pulse_and_every_move_brings_them_to_rest()
    {
        var board = Moves.Board(_world, """
            1 2 3 4
            2 1 4 3
            3 3 1 3
            4 1 3 2|
            """);
        var hints = board.Object.Add<MatchIndicator>();
        hints.StartHint();
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 5));

        hints.StartHint();
        _world.Run(3);
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 2));

        // Between two hints, a new wait puts off the next one.
        _world.Run(6.5);
        hints.StartHint();
        _world.Run(2);
        Assert.Equal(0, Pulsing(board));
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 2));

        var session = GameProcess.instance!;
        session.Start(session.triggerThis(board.At("3 3")));
        board.Finish();
        Assert.Equal(0, Pulsing(board));
    }

    [Fact]
    public void No_hint_shows_under_a_window_that_pauses_the_level()
    {
        var board = Moves.Board(_world, "1 2 1\n2 1 2|");
        PlayState.SetPaused(this, true);
        board.Object.Add<MatchIndicator>().StartHint();
        Assert.False(_world.RunUntil(() => Pulsing(board) > 0, 20));
        PlayState.SetPaused(this, false);
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 1));
    }

    [Fact]
    public void A_closed_gate_ends_the_hints_until_something_starts_them_anew()
    {
        var board = Moves.Board(_world, "1 2 1\n2 1 2|");
        var hints = board.Object.Add<MatchIndicator>();
        hints.StartHint();
        _world.Run(2.9);
        InputController.instance.DisableInputForDelay(0.5f);
        hints.Moves.NormalMatchProbability.Clear();
        Assert.False(_world.RunUntil(() => Pulsing(board) > 0, 10));
        // Nor does it search: a shuffle would disturb whatever closed the gate.
        Assert.Empty(hints.Moves.NormalMatchProbability);
        hints.StartHint();
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 4));
    }

    [Fact]
    public void A_hint_to_tap_puts_no_word_over_the_board()
    {
        var board = Moves.Board(_world, "1 2 3\n2 3W 1");
        board.Object.Add<MatchIndicator>().StartHint();
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 5));
        Assert.Null(_world.FindComponent<OverBoard>());
    }

    /// <summary>From level 11 on a special comes first, whatever the level orders.</summary>
    [Fact]
    public void A_hint_shows_a_special_also_where_an_order_wants_it_for_a_pair()
    {
        var board = Moves.Board(_world, "4W 1 1 2 1\n3 4 5 6 3|");
        board.Rules.orderNo.Add(OrderKind.TwoWrapped);
        board.Rules.orderCounts.Add(1);
        board.Object.Add<MatchIndicator>().StartHint();
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 5));
        Assert.NotEqual(Vector2.One, board.At("0 0")._Candy!.Sprite.Stretch);
    }

    [Fact]
    public void The_hint_to_tap_leaves_time_to_think_against_the_clock_too()
    {
        var board = Moves.Board(_world, "1 2 3\n2 3W 1");
        board.Rules.mode = LevelMode.Time;
        board.Object.Add<MatchIndicator>().StartHint();
        Assert.False(_world.RunUntil(() => Pulsing(board) > 0, 2.9));
        Assert.True(_world.RunUntil(() => Pulsing(board) > 0, 1));
    }

    private static int Pulsing(GamePlay board) => board.Cells.Count(static cell => cell._Candy is { } candy && candy.Sprite.Stretch != Vector2.One);
}
