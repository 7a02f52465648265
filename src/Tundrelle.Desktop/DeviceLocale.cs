using System.Runtime.InteropServices;
using System.Text;

namespace Tundrelle.Desktop;

/// <summary>
/// The system's language and region. The program runs with invariant globalization, so that numbers parse the same everywhere, and
/// therefore asks the operating system directly.
/// </summary>
internal static class DeviceLocale
{
    private const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    private const int Utf8 = 0x08000100;
    private const int LongestName = 85;

    /// <summary>The language in which the system speaks to the player, such as "de-DE" or "zh_TW.UTF-8".</summary>
    public static string Language
        => (OperatingSystem.IsWindows() ? DisplayLanguageOnWindows() : OperatingSystem.IsMacOS() ? FirstLanguageOnMac() : null) ?? FromVariables("LC_MESSAGES");

    /// <summary>The locale in which the system writes dates and prices. Many players read English and live elsewhere.</summary>
    public static string Region
        => (OperatingSystem.IsWindows() ? FormatOnWindows() : OperatingSystem.IsMacOS() ? FormatOnMac() : null) ?? FromVariables("LC_MONETARY");

    private static string FromVariables(string category)
        => new[] { "LC_ALL", category, "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static value => !string.IsNullOrEmpty(value)) ?? "en";

    private static string? DisplayLanguageOnWindows()
    {
        char[] name = new char[LongestName];
        return TextOf(name, LCIDToLocaleName(GetUserDefaultUILanguage(), name, name.Length, 0));
    }

    private static string? FormatOnWindows()
    {
        char[] name = new char[LongestName];
        return TextOf(name, GetUserDefaultLocaleName(name, name.Length));
    }

    /// <param name="length">With the terminating zero; 0 on error.</param>
    private static string? TextOf(char[] name, int length) => length > 1 ? new string(name, 0, length - 1) : null;

    /// <summary>A program started from the Finder has no language variables.</summary>
    private static string? FirstLanguageOnMac()
    {
        nint languages = CFLocaleCopyPreferredLanguages();
        string? name = CFArrayGetCount(languages) > 0 ? TextOf(CFArrayGetValueAtIndex(languages, 0)) : null;
        CFRelease(languages);
        return name;
    }

    private static string? FormatOnMac()
    {
        nint locale = CFLocaleCopyCurrent();
        string? name = TextOf(CFLocaleGetIdentifier(locale));
        CFRelease(locale);
        return name;
    }

    private static string? TextOf(nint text)
    {
        byte[] name = new byte[LongestName];
        return CFStringGetCString(text, name, name.Length, Utf8) != 0 ? Encoding.UTF8.GetString(name, 0, Array.IndexOf(name, (byte)0)) : null;
    }

    [DllImport("kernel32")]
    private static extern ushort GetUserDefaultUILanguage();

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int LCIDToLocaleName(uint language, [Out] char[] name, int length, uint flags);

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyCurrent();

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleGetIdentifier(nint locale);

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetCount(nint array);

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(CoreFoundation)]
    private static extern byte CFStringGetCString(nint text, [Out] byte[] buffer, nint size, int encoding);

    [DllImport(CoreFoundation)]
    private static extern void CFRelease(nint value);
}
