using System.Runtime.InteropServices;

namespace Tundrelle.Desktop;

/// <summary>
/// The system's language. The program runs with invariant globalization, so that numbers parse the same everywhere, and
/// therefore asks the operating system directly.
/// </summary>
internal static class DeviceLanguage
{
    private const int LongestName = 85;

    /// <summary>Such as "de-DE" or "zh_TW.UTF-8".</summary>
    public static string Name => OperatingSystem.IsWindows()
        ? OnWindows()
        : s_variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => !string.IsNullOrEmpty(value)) ?? "en";

    private static readonly string[] s_variables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    private static string OnWindows()
    {
        char[] name = new char[LongestName];
        int length = GetUserDefaultLocaleName(name, name.Length);
        return length > 1 ? new string(name, 0, length - 1) : "en";
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
