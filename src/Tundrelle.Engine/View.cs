using System.Numerics;

namespace Tundrelle.Engine;

/// <summary>
/// The window in pixels and the part of the scene that it shows. The world's origin is the centre of the game's area. All
/// cameras of the game share this view.
/// </summary>
public sealed class View
{
    /// <summary>The usual half height of the view in scene units.</summary>
    public const float UsualHalfHeight = 5;

    private const int CutSteps = 15;

    private Vector2 _windowSize;
    private int _stepsSinceCut = CutSteps;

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

    /// <summary>The game's area in pixels: the whole window, unless <see cref="StaysWide"/> letterboxes it.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The lower left corner of that area.</summary>
    public Vector2 Corner => (_windowSize - Size) / 2;

    public bool IsLandscape => Size.X > Size.Y;

    /// <summary>Half the view's height in scene units; smaller zooms in.</summary>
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

    /// <summary>Half the view's width in scene units.</summary>
    public float HalfWidth => HalfHeight * Size.X / Size.Y;

    /// <summary>
    /// Locks the layout to wide (true) or upright (false), letterboxing a window of the other shape. If null, the layout
    /// follows the window.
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

    /// <summary>Whether the window fills the screen. The game may change it, and the window follows. Null where there is no window.</summary>
    public bool? IsFullScreen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changed?.Invoke();
        }
    }

    /// <summary>A strip at the bottom of an upright view, in canvas units, that a canvas can leave free for something else.</summary>
    public float FooterHeight
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Changed?.Invoke();
        }
    }

    /// <summary>How many pixels the pointer must move for a swipe, across and up; more along the window's long side.</summary>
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

    /// <summary>How many more steps the window keeps its last picture, which gives weight to a blow. The world goes on meanwhile.</summary>
    public int HeldSteps { get; private set; }

    /// <summary>Grows with every <see cref="Cut"/>.</summary>
    public int Cuts { get; private set; }

    /// <summary>How much of the picture from before the last cut is still seen, from 1 to 0.</summary>
    public float OldPicture => 1 - (float)_stepsSinceCut / CutSteps;

    public float PixelsPerUnit => Size.Y / (2 * HalfHeight);

    /// <summary>Raised when the window, the area, the footer or the height of the view has changed.</summary>
    public event Action? Changed;

    /// <summary>Freezes the picture for that many steps.</summary>
    public void Hold(int steps) => HeldSteps = steps;

    /// <summary>The whole picture changes in this step. The window lets its last one melt into the new one.</summary>
    public void Cut()
    {
        Cuts++;
        _stepsSinceCut = 0;
    }

    internal void Advance()
    {
        HeldSteps = Math.Max(0, HeldSteps - 1);
        _stepsSinceCut = Math.Min(CutSteps, _stepsSinceCut + 1);
    }

    /// <summary>Converts window pixels (from the lower left corner) to a world position.</summary>
    public Vector3 ToWorld(Vector2 pixel) => new((pixel - _windowSize / 2) / PixelsPerUnit, 0);

    /// <summary>Converts a world position to window pixels (from the lower left corner).</summary>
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
