using System.Runtime.InteropServices;

namespace Tundrelle.Desktop.Outside;

/// <summary>The memory that native libraries take. With software graphics that includes all textures.</summary>
internal static class NativeHeap
{
    private const int MostUnused = -1;
    private const int LeastMapped = -3;
    private const int MostArenas = -8;

    /// <summary>Less would include what software graphics take and free in each frame, and make frames four times as slow.</summary>
    private const int LargeBlock = 2 << 20;

    /// <summary>
    /// The free room that is kept at the heap's end. By default it is 128 KB, and software graphics then return and take memory many
    /// times in each frame.
    /// </summary>
    private const int KeptRoom = 8 << 20;

    /// <summary>
    /// Makes Linux take back each large block as soon as it is freed. Otherwise it soon keeps blocks of up to 32 MB for later, and
    /// smaller ones for each thread.
    /// </summary>
    public static void KeepSmall()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "mallopt", out _))
        {
            _ = SetOption(LeastMapped, LargeBlock);
            _ = SetOption(MostUnused, KeptRoom);
            _ = SetOption(MostArenas, 2);
        }
    }

    [DllImport("libc.so.6", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);
}
