using System.Runtime.InteropServices;
using System.Text;

namespace Tundrelle.Desktop.Window;

/// <summary>A native message box, for players who started the game without a terminal. Needs no game window.</summary>
internal static unsafe class SystemDialog
{
    private const uint Information = 0x40;

    /// <summary>Returns when the player has closed it; at once when there is no display.</summary>
    public static void Show(string message)
    {
        if (!NativeLibrary.TryLoad(MouseClicks.Library, typeof(SystemDialog).Assembly, DllImportSearchPath.AssemblyDirectory, out nint library)
            || !NativeLibrary.TryGetExport(library, "SDL_ShowSimpleMessageBox", out nint show))
        {
            return;
        }
        fixed (byte* title = "Tundrelle\0"u8, text = Encoding.UTF8.GetBytes(message + '\0'))
            ((delegate* unmanaged[Cdecl]<uint, byte*, byte*, nint, int>)show)(Information, title, text, 0);
    }
}
