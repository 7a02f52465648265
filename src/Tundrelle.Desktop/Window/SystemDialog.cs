using System.Text;
using Tundrelle.Desktop.Outside;

namespace Tundrelle.Desktop.Window;

/// <summary>A native message box, for players who started the game without a terminal. Needs no game window.</summary>
internal static unsafe class SystemDialog
{
    private const uint Information = 0x40;

    /// <summary>Returns when the player has closed it; at once when there is no display.</summary>
    public static void Show(string message)
    {
        fixed (byte* title = "Tundrelle\0"u8, text = Encoding.UTF8.GetBytes(message + '\0'))
            ((delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int>)Sdl.Function("SDL_ShowSimpleMessageBox"))(Information, title, text, 0);
    }
}
