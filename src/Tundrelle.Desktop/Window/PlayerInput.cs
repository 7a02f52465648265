using System.Numerics;
using Microsoft.Xna.Framework.Input;
using Microsoft.Xna.Framework.Input.Touch;
using Tundrelle.Engine.Input;

namespace Tundrelle.Desktop.Window;

/// <summary>Hands mouse, touch and keys on to the game. Of several fingers the first one counts.</summary>
internal sealed class PlayerInput(GestureDispatcher game)
{
    private static readonly Dictionary<Keys, Key> s_keys = new()
    {
        [Keys.Escape] = Key.Escape,
        [Keys.Enter] = Key.Enter,
        [Keys.Space] = Key.Space,
        [Keys.Tab] = Key.Tab,
        [Keys.Back] = Key.Backspace,
        [Keys.Delete] = Key.Delete,
        [Keys.Left] = Key.Left,
        [Keys.Right] = Key.Right,
        [Keys.Up] = Key.Up,
        [Keys.Down] = Key.Down,
        [Keys.Home] = Key.Home,
        [Keys.End] = Key.End,
    };

    private Vector2 _last;
    private bool _isDown;
    private int? _finger;

    /// <summary>Reads the pointer; true when it did anything.</summary>
    public bool Poll(float height)
    {
        bool clicked = false;
        while (MouseClicks.Take(out var place, out bool isDown))
            clicked |= Report(place.X, height - place.Y, isDown);
        return ReportPointer(height) || clicked;
    }

    public void Press(Keys key)
    {
        if (s_keys.TryGetValue(key, out var known))
            game.Report(known);
    }

    private bool ReportPointer(float height)
    {
        foreach (var touch in TouchPanel.GetState())
        {
            if (_finger is not null && _finger != touch.Id)
                continue;
            bool isDown = touch.State is TouchLocationState.Pressed or TouchLocationState.Moved;
            _finger = isDown ? touch.Id : null;
            return Report(touch.Position.X, height - touch.Position.Y, isDown);
        }
        _finger = null;
        var mouse = Mouse.GetState();
        return Report(mouse.X, height - mouse.Y, mouse.LeftButton == ButtonState.Pressed);
    }

    private bool Report(float x, float y, bool isDown)
    {
        var place = new Vector2(x, y);
        if (place == _last && isDown == _isDown)
            return false;
        if (place != _last)
            game.Report(new PointerEvent(PointerPhase.Move, place));
        if (isDown != _isDown)
            game.Report(new PointerEvent(isDown ? PointerPhase.Down : PointerPhase.Up, place));
        (_last, _isDown) = (place, isDown);
        return true;
    }
}
