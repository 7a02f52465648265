using System.Text;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ads.House.Downloads;

/// <summary>The version of each game's cached picture, kept in an enciphered file as "id;stamp," for each game.</summary>
public sealed class Stamps(string file)
{
    private Dictionary<string, string> Known => field ??= Load();

    /// <summary>Null for a game whose picture was never stored.</summary>
    public string? Of(string gameId) => Known.GetValueOrDefault(gameId);

    public void Set(string gameId, string stamp)
    {
        Known[gameId] = stamp;
        string text = string.Concat(Known.Select(static entry => $"{Escape(entry.Key)};{Escape(entry.Value)},"));
        DownloadedFiles.Write(file, DataEncryptor.Encrypt(Encoding.UTF8.GetBytes(text)));
    }

    private static string Escape(string text) => text.Replace("%", "%25").Replace(";", "%3B").Replace(",", "%2C");

    /// <summary>A damaged file gives no stamps, so the pictures are fetched again.</summary>
    private Dictionary<string, string> Load()
    {
        var known = new Dictionary<string, string>();
        foreach (string entry in (XMLParser.ReadText(file, FileLocation.PersistantResource, isEncrypted: true) ?? "").Split(','))
        {
            if (entry.Split(';') is [var id, var stamp, ..])
                known.TryAdd(Uri.UnescapeDataString(id), Uri.UnescapeDataString(stamp));
        }
        return known;
    }
}
