using Tundrelle.Game.Ads.House.Catalogue;

namespace Tundrelle.Game.Ads.House;

/// <summary>The names of the windows to which the house-ad buttons lead.</summary>
public static class MoreGamesWindows
{
    /// <summary>The games that ship with this one.</summary>
    public const string BuiltIn = "MoreGames";

    /// <summary>The downloaded catalogue, or the built-in list while that is incomplete.</summary>
    public static string Catalogue => (SpotAdController.instance.IsSpotAdAvailable, StoreEdition.IsWindowsStore) switch
    {
        (true, false) => "MoreGamesMainMenu",
        (false, false) => "MoreGamesOfflineFinal",
        (true, true) => "MoreGamesMainMenu_Windows",
        (false, true) => "MoreGamesMainMenuOfflineWindows",
    };
}
