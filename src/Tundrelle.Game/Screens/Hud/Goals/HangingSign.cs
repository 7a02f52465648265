using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>Hangs where it is if the board leaves room for it, and higher in windows that are too low for that.</summary>
public sealed class HangingSign : Component, IEveryTick
{
    private Vector2 _window;

    /// <summary>How much higher, in units of its parent.</summary>
    public float Lift { get; set; }

    protected override void OnEnable() => _window = default;

    void IEveryTick.Tick()
    {
        if (_window == World.View.WindowSize || GamePlay.instance is not { } board)
            return;
        _window = World.View.WindowSize;
        Object.Rect!.AnchoredPosition = Vector2.Zero;
        if (!World.View.IsLandscape && board.Touches(Object))
            Object.Rect.AnchoredPosition = new Vector2(0, Lift);
    }
}
