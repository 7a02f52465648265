using System.Reflection;

namespace Tundrelle.Game.Ads;

/// <summary>Which store's edition is running. The build chooses it: <c>-p:StoreEdition=Windows</c>.</summary>
public static class StoreEdition
{
    private static readonly bool s_isBuiltForWindowsStore = typeof(StoreEdition).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Any(static entry => entry is { Key: nameof(StoreEdition), Value: "Windows" });

    private sealed class Shared
    {
        public bool IsWindowsStore = s_isBuiltForWindowsStore;
    }

    /// <summary>Rewarded videos are the maker's trailers or come from a web view, and the catalogue has other screens. Tests set it before the start.</summary>
    public static bool IsWindowsStore
    {
        get => World.Current.Shared<Shared>().IsWindowsStore;
        set => World.Current.Shared<Shared>().IsWindowsStore = value;
    }
}
