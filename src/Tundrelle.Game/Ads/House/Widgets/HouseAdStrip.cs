using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>A row of icons or a landscape banner along the bottom edge of a screen. The remove-ads purchase removes it.</summary>
public sealed class HouseAdStrip : Component
{
    private const string Folder = "Parts/HouseAds/";

    /// <returns>The strip for the level screen; null when there is nothing to show.</returns>
    [Dormant("no screen asks for a strip of house adverts")]
    public static SceneObject? SpawnGameplayBannerAds(SceneObject parent)
        => Spawn(parent, "HouseAds", FirebaseController.remoteConfig.spotad_housead_type_gameplay != 0);

    /// <returns>The strip for a popup; null when there is nothing to show.</returns>
    [Dormant("no screen asks for a strip of house adverts")]
    public static SceneObject? SpawnLevelCompleteBannerAds(SceneObject parent)
        => Spawn(parent, "HouseAds_Levelcomplete", TypeFor(parent.Name, FirebaseController.remoteConfig.spotad_housead_type_popup) != 0);

    /// <summary>0 for icons, anything else for the banner.</summary>
    /// <param name="rule">One number for all popups, or a list that ends in ";", such as "LevelComplete_1, LevelFail_0;".</param>
    public static int TypeFor(string popup, string rule)
    {
        string type = rule.Split(';')[0];
        if (rule.Contains(';'))
        {
            type = type.Split(',').Select(static item => item.Split('_', StringSplitOptions.TrimEntries))
                .LastOrDefault(item => item is [var name, not "", ..] && name.Equals(popup.Trim(), StringComparison.OrdinalIgnoreCase))?[1] ?? type;
        }
        return int.TryParse(type, CultureInfo.InvariantCulture, out int number) ? number : 0;
    }

    protected override void OnCreate() => InAppDataManager.instance.AdsRemoved += Remove;

    protected override void OnDestroy() => Only<InAppDataManager>.Instance?.AdsRemoved -= Remove;

    private static SceneObject? Spawn(SceneObject parent, [NamesContent(ContentKind.Template, Folder)] string iconRow, bool prefersBanner)
    {
        var catalogue = SpotAdController.instance;
        bool isBanner = prefersBanner && catalogue.IsSpotAdLandscapeIconAvailable;
        if (InAppDataManager.AreAdsRemoved || !(isBanner || catalogue.IsSpotAdAvailable))
            return null;
        if (parent.Children.FirstOrDefault(static child => child.Get<HouseAdStrip>() is not null) is { } present)
            return present;
        string name = isBanner ? "HouseAdsLandscape" : iconRow;
        var strip = parent.World.Spawn(Folder + name, parent);
        strip.Name = name;
        strip.SetLayerBelow(parent.Layer);
        return strip;
    }

    private void Remove() => Object.Destroy();
}
