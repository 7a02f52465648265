using System.Numerics;
using Microsoft.Xna.Framework.Input;
using Tundrelle.Desktop.Tools;
using Tundrelle.Engine.Input;

namespace Tundrelle.Desktop.Window;

/// <summary>Reports mouse, touch and keyboard input to the game. Of several fingers the newest points, and two zoom.</summary>
internal sealed partial class PlayerInput(GestureDispatcher game)
{
    private const float WheelNotch = 120;

    /// <summary>Two fingers that double their distance zoom as far as this many notches of the wheel.</summary>
    private const float NotchesPerDoubling = 7;

    /// <summary>
    /// Two fingers zoom once their distance has changed by this share of the window's shorter side, so that a tap beside a resting hand
    /// stays a tap.
    /// </summary>
    private const float LeastPinch = 0.025f;

    private readonly Dictionary<long, Vector2> _fingers = [];
    private Vector2 _last;
    private Vector2 _wheel;
    private bool _isDown;
    private bool _isDownOnGui;
    private long? _pointingFinger;

    /// <summary>The distance between two fingers when they last zoomed or, before that, when there first were two.</summary>
    private float _span;
    private bool _isPinch;

    private Vector2 _size;

    /// <summary>The distance between two fingers; 0 for any other number of them.</summary>
    private float Span => _fingers.Count == 2 ? Vector2.Distance(_fingers.Values.First(), _fingers.Values.Last()) : 0;

    /// <summary>Hears all input too, and keeps from the game what is meant for its own controls.</summary>
    public DesktopGui? Gui { get; set; }

    /// <summary>Reports what the player has done since the last call; true if there was anything besides keys.</summary>
    public bool Poll(Vector2 size)
    {
        _size = size;
        bool hasChanged = false;
        while (Fingers.Take(out var touch))
            hasChanged |= ReportFinger(touch, size);
        hasChanged |= ReportStrokes();
        return (_fingers.Count == 0 && ReportMouse(size.Y)) | ReportWheel() | hasChanged;
    }

    /// <summary>
    /// Ends a press where it is, and forgets the fingers on the screen and the turns of the wheel. While another window has the focus, the
    /// system does not always say that a finger was lifted, and pointer and wheel are also used over this one.
    /// </summary>
    public void LetGo()
    {
        GoOn();
        EndComposing();
        if (_isDown)
        {
            game.Report(new PointerEvent(PointerPhase.Up, _last));
            _isDown = false;
        }
        _fingers.Clear();
        TakeTurns();
    }

    /// <summary>The shortcut key: Command on macOS, Ctrl elsewhere.</summary>
    private static bool HasCommand(KeyboardState held) => OperatingSystem.IsMacOS()
        ? held.IsKeyDown(Keys.LeftWindows) || held.IsKeyDown(Keys.RightWindows)
        : held.IsKeyDown(Keys.LeftControl) || held.IsKeyDown(Keys.RightControl);

    /// <summary>How far the wheel has turned since the last call.</summary>
    private Vector2 TakeTurns()
    {
        var mouse = Mouse.GetState();
        var turned = new Vector2(mouse.HorizontalScrollWheelValue, mouse.ScrollWheelValue) - _wheel;
        _wheel += turned;
        return turned;
    }

    private bool ReportWheel()
    {
        var turned = TakeTurns();
        if (turned == Vector2.Zero)
            return false;
        var (mouse, held) = (Mouse.GetState(), Keyboard.GetState());
        if (Gui?.Covers(new Vector2(mouse.X, mouse.Y)) == true)
            ImGuiInput.Turn(turned / WheelNotch);
        else if (HasCommand(held))
            game.ReportZoom(turned.Y / WheelNotch);
        else
            game.ReportWheel(turned / WheelNotch);
        return true;
    }

    /// <summary>
    /// The newest finger points, so that a hand that rests on the screen holds up nobody. The designers' controls know one press at a
    /// time: there the first one points.
    /// </summary>
    private bool ReportFinger(Fingers.Touch touch, Vector2 size)
    {
        if (touch.Phase != PointerPhase.Down && !_fingers.ContainsKey(touch.Finger))
            return false;
        var place = touch.Place * size;
        if (touch.Phase == PointerPhase.Down && (_fingers.Count == 0 || Gui is null))
        {
            _pointingFinger = touch.Finger;
            EndTouch(place, size.Y);
        }
        if (touch.Phase == PointerPhase.Up)
            _fingers.Remove(touch.Finger);
        else
            _fingers[touch.Finger] = place;
        bool hasZoomed = Pinch(touch.Phase, size);
        return (touch.Finger == _pointingFinger && Report(place, size.Y, touch.Phase != PointerPhase.Up)) || hasZoomed;
    }

    private bool Pinch(PointerPhase phase, Vector2 size)
    {
        if (phase != PointerPhase.Move || _span == 0)
            (_span, _isPinch) = (Span, false);
        _isPinch |= Math.Abs(Span - _span) > LeastPinch * Math.Min(size.X, size.Y);
        if (!_isPinch || Span == 0 || Span == _span)
            return false;
        game.ReportZoom(NotchesPerDoubling * MathF.Log2(Span / _span));
        _span = Span;
        return true;
    }

    /// <summary>A press that comes while a finger holds another replaces it, without a drag from one to the other.</summary>
    private void EndTouch(Vector2 next, float height)
    {
        if (_isDown && _fingers.Count > 0 && Gui is null)
            (_last, _isDown) = (next with { Y = height - next.Y }, false);
    }

    private void ReportClick(Vector2 place, bool isDown)
    {
        if (isDown)
            EndTouch(place, _size.Y);
        // Whoever uses the mouse has lifted all fingers, even if the system did not say so.
        _fingers.Clear();
        Report(place, _size.Y, isDown);
    }

    /// <summary>
    /// Reports where the mouse is now, and a release. A press comes only as a stroke: letters that were typed before it may still be on their
    /// way, and some systems press the button for touches too.
    /// </summary>
    private bool ReportMouse(float height)
    {
        var mouse = Mouse.GetState();
        return Report(new Vector2(mouse.X, mouse.Y), height, _isDown && mouse.LeftButton == ButtonState.Pressed);
    }

    /// <param name="pixel">From the window's upper left corner.</param>
    private bool Report(Vector2 pixel, float height, bool isDown)
    {
        var place = pixel with { Y = height - pixel.Y };
        if (place == _last && isDown == _isDown)
            return false;
        if (isDown && !_isDown)
        {
            GoOn();
            EndComposing();
            _isDownOnGui = Gui?.Covers(pixel) == true;
        }
        Gui?.Point(pixel, isDown);
        if (place != _last)
            game.Report(new PointerEvent(PointerPhase.Move, place));
        if (isDown != _isDown && !_isDownOnGui)
            game.Report(new PointerEvent(isDown ? PointerPhase.Down : PointerPhase.Up, place));
        (_last, _isDown) = (place, isDown);
        return true;
    }
}
