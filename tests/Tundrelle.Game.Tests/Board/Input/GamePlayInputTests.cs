using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Input;

public class GamePlayInputTests
{
    private readonly World _world = new();
    private readonly GamePlay _board;

    public GamePlayInputTests()
    {
        _board = Moves.Board(_world, """
            1 2 3 4
            2 1 4 3
            3 3 1 3
            4 1 3 2|
            """);
        _board.Object.Add<GamePlayInput>();
    }

    [Theory]
    [InlineData("3 2 > 2 2", true)]
    [InlineData("3 2, 2 2", true)]
    [InlineData("2 2, 3 2", true)]
    [InlineData("3 2, 0 0, 2 2", false)]
    [InlineData("3 2, 3 2, 2 2", false)]
    [InlineData("3 3", true)]
    [InlineData("3 2, off, 2 2", false)]
    public void Drags_and_clicks_make_moves(string gestures, bool moves)
    {
        foreach (string gesture in gestures.Split(", "))
        {
            if (gesture.Split(" > ") is [var from, var to])
                Report(from, to);
            else
                Report(gesture, gesture);
        }
        Assert.Equal(moves, !InputController.canInput);
        _board.Finish();
    }

    [Theory]
    [InlineData(2560, 1080, "0 0", "0 1")]
    [InlineData(600, 2400, "0 0", "1 0")]
    public void A_drag_over_half_a_cell_swaps_in_any_window(int width, int height, string from, string to)
    {
        _world.View.WindowSize = new Vector2(width, height);
        _board.Object.LocalScale = new Vector3(0.6f);
        _world.Input.Report(new PointerEvent(PointerPhase.Down, Pixel(from)));
        _world.Input.Report(new PointerEvent(PointerPhase.Move, Vector2.Lerp(Pixel(from), Pixel(to), 0.3f)));
        _world.Step();
        Assert.True(InputController.canInput);

        _world.Input.Report(new PointerEvent(PointerPhase.Move, Vector2.Lerp(Pixel(from), Pixel(to), 0.5f)));
        _world.Step();
        Assert.False(InputController.canInput);
    }

    [Fact]
    public void A_drag_may_begin_at_the_edge_of_a_cell()
    {
        var edge = Vector2.Lerp(Pixel("3 2"), Pixel("3 3"), 0.49f);
        _world.Input.Report(new PointerEvent(PointerPhase.Down, edge));
        _world.Input.ReportDrop(edge + Pixel("2 2") - Pixel("3 2"));
        _world.Step();
        Assert.False(InputController.canInput);
        _board.Finish();
    }

    [Fact]
    public void A_press_is_forgotten_when_the_gate_shuts_before_the_release()
    {
        Report(PointerPhase.Down, "3 2");
        InputController.instance.DisableInput();
        Report(PointerPhase.Up, "3 2");
        Report(PointerPhase.Down, "0 0");
        InputController.instance.EnableInput();
        Report(PointerPhase.Move, "2 2");
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void A_press_that_another_window_interrupts_fires_nothing()
    {
        Report(PointerPhase.Down, "3 3");
        _world.SetFocus(false);
        Report(PointerPhase.Up, "3 3");
        Assert.True(InputController.canInput);
    }

    private void Report(string from, string to)
    {
        _world.Input.Report(new PointerEvent(PointerPhase.Down, Pixel(from)));
        _world.Input.ReportDrop(Pixel(to));
        _world.Step();
    }

    private void Report(PointerPhase phase, string cell)
    {
        _world.Input.Report(new PointerEvent(phase, Pixel(cell)));
        _world.Step();
    }

    private Vector2 Pixel(string cell) => cell == "off" ? Vector2.Zero : _world.View.ToPixel(_board.At(cell)._Block.Position);
}
