using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Social.Network;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>
/// What an erasure deletes from the data folder. That folder may be anywhere, so files are deleted by name. The operator's settings and
/// objects and the editor's levels are not the player's data and stay.
/// </summary>
public static class PlayerFiles
{
    /// <summary>The files of the program around the game.</summary>
    public const string ErrorLog = "errors.log";
    public const string WindowPlace = "window.txt";

    private static readonly string[] s_files = [AnalyticsLog.FileName, PracticeLedger.FileName, GameDataManager.FileName, WindowPlace, ErrorLog];

    internal static void DeleteAllPrefeerenceAndXml(World world)
    {
        var store = world.Store;
        var (themeFiles, others) = UserProfile.EraseOwnThemes(store);
        var documents = UserProfile.DocumentFiles.SelectMany(static name => new[] { name, PlayerDocument.CopyOf(name) }).ToList();
        var files = s_files.Concat(documents).Concat(documents.SelectMany(name => DamagedVersions(store, name))).ToList();
        foreach (string name in files.Except(themeFiles))
            store.Delete(name);
        try
        {
            DownloadedFiles.DeleteAll();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            World.Current.Log.Warn($"downloads could not be deleted: {error.Message}");
        }

        // The deadline goes last, so that an interrupted erasure is taken up again. What other players have left here stays for them.
        store.Flush();
        world.Preferences.Erase(store, StaysForOthers);

        bool StaysForOthers(string key)
            => others.Any(id => key.EndsWith($"_{id}", StringComparison.Ordinal)) || (others.Count > 0 && key == BoughtCoins.DeviceNumber);
    }

    private static IEnumerable<string> DamagedVersions(IStore store, string document)
        => Enumerable.Range(1, int.MaxValue).Select(number => $"{document}.damaged-{number}").TakeWhile(store.Exists);
}
