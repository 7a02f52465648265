using Tundrelle.Engine.Outside;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Ads.House;

/// <summary>The operator's settings for the promotion of the maker's other games (docs/house-ads.md).</summary>
public static class HouseAdSettings
{
    private const string Group = "HouseAds";

    private sealed class Shared
    {
        public bool IsPreview;
    }

    /// <summary>Without this nothing is shown and nothing is downloaded.</summary>
    public static bool IsOn => UsesSamples || LinkPrefix is not null;

    /// <summary>The shipped sample titles stand in for the operator's. Nothing is downloaded or stored then.</summary>
    public static bool UsesSamples => IsPreview || (GameMode.IsDemo && Address is null);

    /// <summary>A screen is shown alone.</summary>
    public static bool IsPreview
    {
        get => World.Current.Shared<Shared>().IsPreview;
        set => World.Current.Shared<Shared>().IsPreview = value;
    }

    /// <summary>The address of the store's details page, without the package id.</summary>
    public static Uri? LinkPrefix => ReadAddress(nameof(LinkPrefix), static link => link.Scheme == Uri.UriSchemeHttps);

    /// <summary>The address of the Windows store's product page, without the product id.</summary>
    public static Uri? WindowsLinkPrefix => ReadAddress(nameof(WindowsLinkPrefix), static link => link.Scheme == Uri.UriSchemeHttps);

    /// <summary>A web folder that serves lists and pictures in place of the cloud's object storage.</summary>
    public static Uri? Address => ReadAddress(nameof(Address), static folder => Web.IsAllowed(folder) && folder.Query.Length == 0);

    /// <summary>This game's own package id.</summary>
    public static string ApplicationIdentifier => Read(nameof(ApplicationIdentifier), "example.tundrelle");

    /// <summary>This game's own id in the other store.</summary>
    public static string WindowsAppId => Read(nameof(WindowsAppId), "example-tundrelle");

    internal static string Read(string key, string otherwise) => KeyManager.Instance.GetPlugInKey(Group, key, otherwise);

    private static Uri? ReadAddress(string key, Func<Uri, bool> isGood) => Read(key, "") switch
    {
        "" => null,
        var text when Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Fragment.Length == 0 && isGood(address) => address,
        _ => KeyManager.Instance.Refuse<Uri?>($"{Group}.{key}", null),
    };
}
