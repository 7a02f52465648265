using System.Globalization;
using System.Text;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Outside;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Accounts.Legal;

namespace Tundrelle.Desktop.Window;

/// <summary>The window's position and size, saved between runs.</summary>
internal readonly record struct WindowPlace(int Left, int Top, int Width, int Height, bool IsFullScreen, bool IsMaximized = false)
{
    /// <summary>The player cannot make the window narrower or lower than this. Only <c>--size</c> can.</summary>
    public const int SmallestSide = 360;

    private const int LargestFrame = 60;
    private const int UsualWidth = 720;
    private const int UsualHeight = 1280;
    private const int LowestUpright = 850;

    /// <summary>The percentage of the screen that a new window fills at most.</summary>
    private const int MostOfScreen = 88;

    /// <summary>The lowest place of a saved window's upper edge, in pixels above the bottom of its screen.</summary>
    private const int LeastSeen = 100;

    /// <summary>What the window measured when it was last seen maximized. It is not saved.</summary>
    private Point MaximizedSize { get; init; }

    /// <summary>The size that was asked for, or the place of the last run, or a window that suits the screen.</summary>
    public static WindowPlace For(Options options, IStore store)
    {
        if (options.Size is { } size)
            return new WindowPlace(0, 0, size.Width, size.Height, false);
        if (options.Creator)
            return options.IsUnattended ? new WindowPlace(0, 0, UsualHeight, UsualWidth, false) : Fitted(isWide: true);
        return options.IsUnattended ? new WindowPlace(0, 0, UsualWidth, UsualHeight, false) : Read(store, Sdl.FindScreens()) ?? Fitted();
    }

    /// <summary>The saved placement, unless no screen would show it now. On one that has become lower the window moves up.</summary>
    internal static WindowPlace? Read(IStore store, IEnumerable<Rectangle> screens)
    {
        if (Content(store) is not { } content)
            return null;
        int[] values = Encoding.UTF8.GetString(content).Split(' ').Select(text => int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : -1).ToArray();
        if (values is not [var left, var top, >= SmallestSide and var width, >= SmallestSide and var height, var state])
            return null;
        var place = new WindowPlace(left, top, width, height, state is 1 or 3, state is 2 or 3);
        foreach (var screen in screens)
        {
            if (place.IsSeenOn(screen))
                return place with { Top = Math.Min(top, screen.Bottom - height) };
        }
        return null;
    }

    /// <returns>Also null for a file that another program holds, or that came from another user of the machine.</returns>
    private static byte[]? Content(IStore store)
    {
        try
        {
            return store.Read(PlayerFiles.WindowPlace);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Whether the player could drag the window there by the middle of its upper edge.</summary>
    private bool IsSeenOn(Rectangle screen)
        => screen.Contains(Left + Width / 2, Top) && Top < screen.Bottom - LeastSeen && Width <= 2 * screen.Width && Height <= screen.Height;

    /// <summary>
    /// A centred upright window that fills most of the screen's height. On a low screen the board would be tiny, so the window
    /// is wide there, as it is for level designers.
    /// </summary>
    private static WindowPlace Fitted(bool isWide = false)
    {
        var screen = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        int height = Math.Min(UsualHeight, screen.Height * MostOfScreen / 100);
        int width = isWide || height < LowestUpright
            ? Math.Min(height * UsualHeight / UsualWidth, screen.Width * MostOfScreen / 100)
            : height * UsualWidth / UsualHeight;
        return new WindowPlace((screen.Width - width) / 2, (screen.Height - height) / 2, width, height, false);
    }

    /// <summary>
    /// The placement to save for this state. Full-screen, maximized and minimized windows keep their earlier bounds. A
    /// maximized window that was minimized comes back as large as before, but on some systems it no longer counts as maximized.
    /// </summary>
    public WindowPlace ChangedTo(WindowState state, Rectangle bounds) => state switch
    {
        WindowState.FullScreen => this with { IsFullScreen = true },
        WindowState.Minimized => this,
        WindowState.Maximized => this with { IsFullScreen = false, IsMaximized = true, MaximizedSize = bounds.Size },
        _ when IsMaximized && bounds.Size == MaximizedSize => this with { IsFullScreen = false },
        _ => MovedTo(bounds),
    };

    /// <summary>Small differences in position are ignored: window managers offset a window by its frame, so it would creep down from run to run.</summary>
    private WindowPlace MovedTo(Rectangle bounds)
    {
        bool hasMoved = Math.Abs(bounds.X - Left) > LargestFrame || Math.Abs(bounds.Y - Top) > LargestFrame;
        return new WindowPlace(hasMoved ? bounds.X : Left, hasMoved ? bounds.Y : Top, bounds.Width, bounds.Height, false);
    }

    public void Write(IStore store) =>
        store.Write(PlayerFiles.WindowPlace, Encoding.UTF8.GetBytes(FormattableString.Invariant($"{Left} {Top} {Width} {Height} {(IsFullScreen ? 1 : 0) + (IsMaximized ? 2 : 0)}")));
}

internal enum WindowState
{
    Normal,
    Maximized,
    Minimized,
    FullScreen,
}
