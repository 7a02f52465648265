using System.Runtime.InteropServices;

namespace Tundrelle.Desktop.Outside;

/// <summary>
/// On Windows a program without a console of its own does not write into the terminal that started it, unless it joins that
/// terminal's console. Redirected output still goes to its file or program.
/// </summary>
internal static class ParentConsole
{
    private const int ParentProcess = -1;

    /// <summary>Call it before anything is written. Without a terminal nothing happens.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(ParentProcess);
    }

    [DllImport("kernel32")]
    private static extern int AttachConsole(int process);
}
