using System.Numerics;

namespace Tundrelle.Engine;

/// <summary>
/// What the player sees of the world: the window in pixels, and the scene in it. The world's origin lies in the middle of
/// the game's area. All cameras of the game share this one view.
/// </summary>
public sealed class View
{
    /// <summary>The usual half height of the view in scene units.</summary>
    public const float UsualHalfHeight = 5;

    private Vector2 _windowSize;

    internal View(Vector2 windowSize)
    {
        _windowSize = windowSize;
        Size = windowSize;
    }

    /// <summary>The window in pixels; it may change at any time.</summary>
    public Vector2 WindowSize
    {
        get => _windowSize;
        set
        {
            value = Vector2.Max(value, Vector2.One);
            if (_windowSize == value)
                return;
            _windowSize = value;
            Fit();
        }
    }

    /// <summary>The part of the window that the game fills, in pixels; all of it unless the layout stays as it is.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The lower left corner of that part.</summary>
    public Vector2 Corner => (_windowSize - Size) / 2;

    public bool IsLandscape => Size.X > Size.Y;

    /// <summary>Half the height of the view in scene units: smaller is nearer.</summary>
    public float HalfHeight
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changed?.Invoke();
        }
    } = UsualHalfHeight;

    /// <summary>
    /// Keeps the layout wide (true) or upright (false): a window of the other kind shows it between bars. Without a value
    /// the layout follows the window.
    /// </summary>
    public bool? StaysWide
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Fit();
        }
    }

    /// <summary>How many pixels the pointer must go for a swipe, across and up; more along the window's long side.</summary>
    public Vector2 SwipeDistance
    {
        get
        {
            const int least = 15;
            return IsLandscape
                ? new Vector2(least * (int)Size.X / 320, least)
                : new Vector2(least, least * (int)Size.Y / 480);
        }
    }

    public float PixelsPerUnit => Size.Y / (2 * HalfHeight);

    /// <summary>Raised when the window, the area or the height of the view has changed.</summary>
    public event Action? Changed;

    /// <summary>The place in the scene's plane under a point of the window (pixels from its lower left corner).</summary>
    public Vector3 ToWorld(Vector2 pixel) => new((pixel - _windowSize / 2) / PixelsPerUnit, 0);

    /// <summary>The point of the window, in pixels from its lower left corner, at which a place shows.</summary>
    public Vector2 ToPixel(Vector3 place) => place.AsVector2() * PixelsPerUnit + _windowSize / 2;

    private void Fit()
    {
        var size = _windowSize;
        if (StaysWide is { } wide && wide != size.X > size.Y)
        {
            var shape = wide ? new Vector2(16, 9) : new Vector2(9, 16);
            size = shape * Math.Min(size.X / shape.X, size.Y / shape.Y);
        }
        Size = size;
        Changed?.Invoke();
    }
}
