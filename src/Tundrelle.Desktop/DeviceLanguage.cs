using System.Runtime.InteropServices;

namespace Tundrelle.Desktop;

/// <summary>
/// The system's language. The program runs with invariant globalization, so that numbers parse the same everywhere, and
/// therefore asks the operating system directly.
/// </summary>
internal static class DeviceLanguage
{
    private const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const int Utf8 = 0x08000100;
    private const int LongestName = 85;

    private static readonly string[] s_variables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    /// <summary>Such as "de-DE" or "zh_TW.UTF-8".</summary>
    public static string Name => OperatingSystem.IsWindows() ? OnWindows() : OperatingSystem.IsMacOS() ? OnMac() : FromVariables();

    private static string FromVariables()
        => s_variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => !string.IsNullOrEmpty(value)) ?? "en";

    /// <summary>The language in which the system speaks to the player; the regional format may be of another country.</summary>
    private static string OnWindows()
    {
        char[] name = new char[LongestName];
        int length = LCIDToLocaleName(GetUserDefaultUILanguage(), name, name.Length, 0);
        return length > 1 ? new string(name, 0, length - 1) : "en";
    }

    /// <summary>A program started from the Finder has no language variables.</summary>
    private static string OnMac()
    {
        nint languages = CFLocaleCopyPreferredLanguages();
        byte[] name = new byte[LongestName];
        bool isKnown = CFArrayGetCount(languages) > 0 && CFStringGetCString(CFArrayGetValueAtIndex(languages, 0), name, name.Length, Utf8) != 0;
        CFRelease(languages);
        return isKnown ? System.Text.Encoding.UTF8.GetString(name, 0, Array.IndexOf(name, (byte)0)) : FromVariables();
    }

    [DllImport("kernel32")]
    private static extern ushort GetUserDefaultUILanguage();

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int LCIDToLocaleName(uint language, [Out] char[] name, int length, uint flags);

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetCount(nint array);

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(CoreFoundation)]
    private static extern byte CFStringGetCString(nint text, [Out] byte[] buffer, nint size, int encoding);

    [DllImport(CoreFoundation)]
    private static extern void CFRelease(nint value);
}
