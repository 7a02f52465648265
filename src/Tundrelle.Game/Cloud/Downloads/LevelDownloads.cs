using System.Xml;
using System.Xml.Linq;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud.Downloads;

/// <summary>Asks the level reader, which lies on a higher floor, about a downloaded file.</summary>
/// <returns>Why this version of the game cannot play the level; null when it can.</returns>
public delegate string? LevelTest(string levelText, string fileName);

/// <summary>Fetches level files, one request at a time so that a sync never waits behind many of them.</summary>
internal sealed class LevelDownloads(CloudLink link, LevelTest levelTest)
{
    private const string StoredVersion = "UserLevelVersion";

    private bool _isUpdating;

    private static int KnownVersion => World.Current.Preferences.GetInt(StoredVersion, Constants.LastXMLVersion);

    /// <summary>Fetches the versions above the stored one, oldest first. After a failure the next session goes on with that version.</summary>
    /// <param name="newest">The newest version; null when only the bucket's list can tell.</param>
    public void CheckForLevelUpdates(int? newest)
    {
        if (_isUpdating || newest <= KnownVersion)
            return;
        _isUpdating = true;
        link.Ask(static call => call.Objects.List(Bucket.Levels, XmlVersionData.Prefix), keys =>
        {
            int known = KnownVersion;
            var files = (keys.IsDone ? keys.Value : []).Select(XmlVersionData.Read).OfType<XmlVersionData>().Where(file => file.version > known);
            FetchVersions(new(files.GroupBy(static file => file.version).OrderBy(static version => version.Key)));
        });
    }

    /// <summary>Fetches level files and stores those that can be played. A damaged one is passed over, and the older copy stays.</summary>
    /// <param name="folder">Where the files go; null for the common folder.</param>
    /// <param name="then">Gets the names of the stored files, or null when a request failed.</param>
    public void Fetch(IEnumerable<string> keys, string? folder, Action<HashSet<string>?> then)
    {
        var waiting = new Queue<string>(keys);
        HashSet<string> stored = [];
        FetchNext();

        void FetchNext()
        {
            if (!waiting.TryDequeue(out string? key))
            {
                then(stored);
                return;
            }
            link.Ask(call => call.ReadText(Bucket.Levels, key), answer =>
            {
                if (!answer.IsDone)
                {
                    then(null);
                    return;
                }
                string name = key[(key.LastIndexOf('/') + 1)..];
                if (Store(answer.Value, name, folder) is { } fault)
                    World.Current.Log.Warn($"the download {key} is passed over: {fault}");
                else
                    stored.Add(name);
                FetchNext();
            });
        }
    }

    private void FetchVersions(Queue<IGrouping<int, XmlVersionData>> versions)
    {
        _isUpdating = versions.Count > 0;
        if (!versions.TryDequeue(out var files))
            return;
        Fetch(files.Select(static file => file.Key), null, stored =>
        {
            if (stored is null)
                versions.Clear();
            else
                World.Current.Preferences.SetInt(StoredVersion, files.Key);
            FetchVersions(versions);
        });
    }

    /// <returns>Why the level was not stored; null when it was.</returns>
    private string? Store(string? text, string name, string? folder)
    {
        if (text is null)
            return Bucket.Levels.Absence();
        try
        {
            if (levelTest(text, name) is { } fault)
                return fault;
            XMLParser.SaveXMLToPath(XDocument.Parse(text), DataEncryptor.GetEncryptedString(name), folder, doEncrypt: true, doSavePrefs: false);
            return null;
        }
        catch (XmlException error)
        {
            return error.Message;
        }
    }
}
