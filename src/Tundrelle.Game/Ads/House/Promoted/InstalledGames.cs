using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ads.House.Promoted;

/// <summary>Which of the maker's other games the player has, on this device or on another one of the same account.</summary>
public sealed class InstalledGames
{
    private const string Attribute = "InstalledGames";

    private static readonly (string Code, string Package)[] s_known = [("QL", "example.quenlow"), ("AV", "example.ambervale"), ("MW", "example.marrowind")];

    public static InstalledGames instance => World.Current.Shared<InstalledGames>();

    /// <summary>"NA", followed by the short codes of the games, separated by commas.</summary>
    public string OtherInstalledGames { get; private set; } = "NA";

    /// <summary>A desktop has no register of installed packages, so the installer names them in the settings.</summary>
    public static bool CheckForAppInstalled(string? packageName)
        => HouseAdSettings.Read("Installed", "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Contains(packageName);

    public void AddInstalledGames(string gameName)
    {
        if (!OtherInstalledGames.Contains(gameName))
            OtherInstalledGames += "," + gameName;
    }

    /// <param name="updateStatus">Also reports the installed games whose promotion the player had clicked.</param>
    public void CheckIfOtherGameInstalled(bool updateStatus)
    {
        foreach (var (code, _) in s_known.Where(static game => CheckForAppInstalled(HouseAdSettings.Read("Package" + game.Code, game.Package))))
        {
            AddInstalledGames(code);
            if (updateStatus && World.Current.Preferences.GetInt(StoredKeys.Clicked + code) == 1)
                DataBaseManager.instance.UpdateCrossPlatformAdsStatus(code);
        }
    }

    internal Row ToRow() => new() { [Attribute] = OtherInstalledGames };

    internal void Merge(Row profile)
    {
        foreach (string code in profile.Text(Attribute).Split(','))
            AddInstalledGames(code);
    }
}
