using Tundrelle.Game.Profile.Adverts;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.House.Promoted;

/// <summary>The games of the round button and the try-other-game popup, and whose turn it is on the button.</summary>
public sealed class SpotAdsManager
{
    private const string NextIndex = "SpotAdButtonIndex";

    /// <param name="ButtonText">Three or more comma-separated items, the first "1", mark a game that is open for pre-registration.</param>
    public sealed record SpotAdsClass(string ApplicationName, string PackageName, string ButtonText, bool isApplicationInstall)
    {
        public bool IsOpenForPreregistration => ButtonText.Split(',') is ["1", _, _, ..];
    }

    public static SpotAdsManager instance => World.Current.Shared<SpotAdsManager>();

    /// <summary>The rotation has moved or the pictures have changed.</summary>
    public event Action? OnSpotAdsUpdate;

    public IReadOnlyList<SpotAdsClass> lstSpotAdsDisplay { get; private set; } = [];

    /// <summary>The index of the game on the button; -1 before the rotation has moved.</summary>
    public int DisplaySpotAdIndex { get; private set; } = -1;

    /// <summary>The pictures of the games have been loaded, as far as there are any.</summary>
    public bool IsBannerDownloaded { get; private set; }

    public void FillSpotAdListData(IEnumerable<OtherGamesBanner> games)
    {
        lstSpotAdsDisplay = [.. games.Select(static game => new SpotAdsClass(
            game.GameName ?? "", game.PackageName ?? "", game.ButtonText ?? "", !GameMode.withCreator && InstalledGames.CheckForAppInstalled(game.PackageName)))];
        DisplaySpotAdIndex = -1;
        if (!GameMode.withCreator && lstSpotAdsDisplay.Count > 0)
            DisplayIndexinScreen(true);
    }

    /// <summary>Gives the next game its turn; the rotation goes on across sessions.</summary>
    /// <param name="isResponse">Raises <see cref="OnSpotAdsUpdate"/>.</param>
    public void DisplayIndexinScreen(bool isResponse)
    {
        DisplaySpotAdIndex = lstSpotAdsDisplay.Count == 0 ? 0 : Rotation.Take(NextIndex, lstSpotAdsDisplay.Count);
        if (isResponse)
            OnSpotAdsUpdate?.Invoke();
    }

    internal void SetIsBannerDownloaded()
    {
        IsBannerDownloaded = true;
        OnSpotAdsUpdate?.Invoke();
    }
}
