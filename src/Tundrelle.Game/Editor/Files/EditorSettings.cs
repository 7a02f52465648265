using Tundrelle.Engine.Outside;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Editor.Files;

/// <summary>The object "LevelEditor" of the settings. All of it is empty by default.</summary>
public static class EditorSettings
{
    private const int DesignerFolders = 8;

    /// <summary>The code that unlocks an outdated editor; an empty one unlocks nothing.</summary>
    public static string UnlockCode => Get("UnlockCode");

    /// <summary>The address of the file that names the newest version of the editor.</summary>
    public static Uri? remoteLocation => Address(Get("VersionFile"));

    /// <summary>The folder names of the eight designers on the server.</summary>
    public static IEnumerable<string> Designers
        => Enumerable.Range(1, DesignerFolders).Select(static number => Get($"Designer{number}") is { Length: > 0 } name ? name : $"Designer{number}");

    /// <summary>The test server from which the download windows copy, ending in "/"; null without one that may be asked.</summary>
    public static Uri? LevelLocation => Address(Get("LevelLocation").TrimEnd('/') + "/") is { } address && Web.IsAllowed(address) ? address : null;

    /// <summary>The test server's folders of regular levels.</summary>
    public static IEnumerable<string> TestFolders
        => Get("TestFolders").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).DefaultIfEmpty("RemoteLevels");

    /// <summary>Where a designer's level lies on the server; null without a server.</summary>
    public static Uri? AddressOf(string folder, LevelName name)
        => Address($"{Get("Server").TrimEnd('/')}/{Uri.EscapeDataString(folder)}/Levels/{name.FileName}");

    public static string Get(string key) => KeyManager.Instance.GetPlugInKey("LevelEditor", key, "");

    private static Uri? Address(string text) => Uri.TryCreate(text, UriKind.Absolute, out var address) && !address.IsFile ? address : null;
}
