using System.Numerics;
using Tundrelle.Engine.Diagnostics;

namespace Tundrelle.Engine.Input;

/// <summary>Where the pointer is and what it did, in window pixels from the lower left corner.</summary>
public readonly record struct PointerEvent(PointerPhase Phase, Vector2 Position);

public enum PointerPhase
{
    Down,
    Move,
    Up,
}

/// <summary>
/// Queues the window's input and raises it as events at the start of each step. Touch and the primary mouse button raise the
/// same events.
/// </summary>
public sealed class GestureDispatcher
{
    private readonly Queue<Action> _queue = new();
    private readonly HashSet<Key> _pressedNow = [];
    private Vector2 _last;
    private Vector2 _wheel;
    private float _zoom;

    /// <summary>Where the pointer is now; a test may set it.</summary>
    public Vector2 Position { get; set; }

    public bool IsDown { get; private set; }

    /// <summary>The pointer was pressed at that place. Another press that was still held is over, and has no <see cref="Up"/>.</summary>
    public event Action<Vector2>? Down;

    /// <summary>The pressed pointer has moved: its position, and the movement since the last event.</summary>
    public event Action<Vector2, Vector2>? Drag;

    public event Action<Vector2>? Up;

    /// <summary>The wheel was turned by that many notches; right and up are positive.</summary>
    public event Action<Vector2>? Wheel;

    /// <summary>The wheel was turned by that many notches while Ctrl was held, or two fingers did the same; up and apart are positive.</summary>
    public event Action<float>? Zoom;

    internal event Action<string>? Typed;

    internal event Action<string?>? Composed;

    /// <summary>Gets each key first and returns true to consume it.</summary>
    internal Func<Key, bool>? KeyFilter { get; set; }

    /// <summary>Queues an event for the next step, which keeps the order of pointer, keys and text. Called by the window and by tests.</summary>
    public void Report(PointerEvent pointer) => _queue.Enqueue(() => Raise(pointer));

    /// <summary>A press and a release on one pixel, for code that plays in the player's place.</summary>
    public void ReportClick(Vector2 pixel)
    {
        Report(new PointerEvent(PointerPhase.Down, pixel));
        Report(new PointerEvent(PointerPhase.Up, pixel));
    }

    /// <summary>Ends a drag: the pressed pointer moves to the pixel and is released there.</summary>
    public void ReportDrop(Vector2 pixel)
    {
        Report(new PointerEvent(PointerPhase.Move, pixel));
        Report(new PointerEvent(PointerPhase.Up, pixel));
    }

    public void Report(Key key) => _queue.Enqueue(() =>
    {
        if (KeyFilter?.Invoke(key) != true)
            _pressedNow.Add(key);
    });

    public void ReportText(string text) => _queue.Enqueue(() => Typed?.Invoke(text));

    /// <summary>
    /// An input method shows this text while the player still chooses it. It replaces the one before, and typed text replaces it.
    /// Null leaves the last one in place for good.
    /// </summary>
    public void ReportComposed(string? text) => _queue.Enqueue(() => Composed?.Invoke(text));

    public void ReportWheel(Vector2 notches) => _wheel += notches;

    public void ReportZoom(float notches) => _zoom += notches;

    /// <summary>Was the key pressed in this step, and not consumed by a control?</summary>
    public bool WasPressed(Key key) => _pressedNow.Contains(key);

    internal bool IsQuiet => _queue.Count == 0 && _pressedNow.Count == 0 && _wheel == Vector2.Zero && _zoom == 0;

    /// <summary>Raises all that is queued. A listener's exception is logged, and what comes after that event is still raised.</summary>
    internal void Dispatch(GameLog log)
    {
        _pressedNow.Clear();
        while (true)
        {
            try
            {
                DispatchRest();
                return;
            }
            catch (Exception error)
            {
                log.Error("input", error);
            }
        }
    }

    private void DispatchRest()
    {
        while (_queue.TryDequeue(out var raise))
            raise();
        if (_wheel != Vector2.Zero)
        {
            var notches = _wheel;
            _wheel = Vector2.Zero;
            Wheel?.Invoke(notches);
        }
        if (_zoom != 0)
        {
            float notches = _zoom;
            _zoom = 0;
            Zoom?.Invoke(notches);
        }
    }

    private void Raise(PointerEvent pointer)
    {
        Position = pointer.Position;
        switch (pointer.Phase)
        {
            case PointerPhase.Down:
                IsDown = true;
                _last = pointer.Position;
                Down?.Invoke(pointer.Position);
                break;
            case PointerPhase.Move when IsDown && pointer.Position != _last:
                var way = pointer.Position - _last;
                _last = pointer.Position;
                Drag?.Invoke(pointer.Position, way);
                break;
            case PointerPhase.Up when IsDown:
                IsDown = false;
                Up?.Invoke(pointer.Position);
                break;
        }
    }
}
