using System.Xml.Linq;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Downloads;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>A game of the shipped list "HouseAds/MoreApps".</summary>
/// <param name="googleUrl">Its package id.</param>
public sealed record MoreAppsDetails(string appName, GameSection Section, string IconFile, string BannerFile, string googleUrl)
{
    public Picture? Banner => ShippedPictures.Load(BannerFile);

    public GameIcon Icon => new(appName, appName, ShippedPictures.Load(IconFile));

    public static IReadOnlyList<MoreAppsDetails> All => World.Current.Content.Files.Parsed("HouseAds/MoreApps", Read) ?? [];

    private static MoreAppsDetails[] Read(string text, string _) =>
    [
        .. from game in XElement.Parse(text).Elements("game")
           select new MoreAppsDetails(
               (string)game.Attribute("name")!, (bool?)game.Attribute("kids") == true ? GameSection.Child : GameSection.Parent,
               (string)game.Attribute("icon")!, (string)game.Attribute("banner")!, (string)game.Attribute("package")!),
    ];
}
