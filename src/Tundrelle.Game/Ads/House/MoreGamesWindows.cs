using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Windows;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House;

/// <summary>The names of the windows to which the house-ad buttons lead.</summary>
public static class MoreGamesWindows
{
    /// <summary>The games that ship with this one.</summary>
    public static string BuiltIn => OrCards("MoreGames");

    /// <summary>The downloaded catalogue, or the built-in list while that is incomplete.</summary>
    public static string Catalogue => OrCards(SpotAdController.instance.IsSpotAdAvailable ? "MoreGamesMainMenu" : "MoreGamesOfflineFinal");

    private static string OrCards(string window) => World.Current.Content.Templates.Has(StackManager.Folder + window) ? window : TryOtherGameScreen.WindowName;
}
