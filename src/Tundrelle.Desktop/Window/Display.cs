using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>Finds out whether a window would be seen. Without a display SDL silently falls back to a driver that shows nothing.</summary>
internal static class Display
{
    public const string Missing = "Tundrelle cannot open its window: no display was found.";
    public const string Unsuitable = "Tundrelle cannot open its window: the display has no working OpenGL.";

    public static bool IsThere(Options options)
        => Suffices(Sdl.StartVideo(), Environment.GetEnvironmentVariable("SDL_VIDEODRIVER"), options.IsUnattended);

    /// <summary>An invisible driver will do if it was asked for, or for a run that ends by itself.</summary>
    internal static bool Suffices(string? driver, string? wanted, bool isUnattended)
        => driver is not null && (driver is not ("offscreen" or "dummy" or "evdev") || driver == wanted || isUnattended);
}
