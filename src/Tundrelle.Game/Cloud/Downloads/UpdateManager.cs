using System.Xml;
using System.Xml.Linq;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Cloud.Downloads;

/// <summary>Downloads level updates and the episodes added after release, and adds the stored episodes to the game at each start.</summary>
public sealed class UpdateManager
{
    /// <summary>New episodes are looked for when the player has no more than this many levels left.</summary>
    public const int LevelsAhead = 20;

    private readonly List<RuntimeEpisodeDetails> _episodes = [];
    private UserProfile _profile = null!;
    private LevelTest _levelTest = null!;
    private LevelDownloads _downloads = null!;
    private bool _isChecking;

    /// <summary>A downloaded episode has become part of the game: the map is out of date.</summary>
    public event Action<RuntimeEpisodeDetails>? EpisodeAdded;

    public static UpdateManager instance => World.Current.Shared<UpdateManager>();

    /// <summary>The folder of the episodes' files among the player's.</summary>
    public static string DirectoryName => XMLParser.EpisodeLevelsFolder;

    [Dormant("the map asks for one episode at a time")]
    public IReadOnlyList<RuntimeEpisodeDetails> EpisodeDetails => _episodes;

    /// <summary>The downloaded episode with this number; null for any other.</summary>
    public RuntimeEpisodeDetails? FindEpisode(int number)
    {
        // No closure: the map asks while it scrolls.
        foreach (var episode in _episodes)
        {
            if (episode.EpisodeNumber == number)
                return episode;
        }
        return null;
    }

    public IEnumerable<TipData> LevelHintDetails => _episodes.SelectMany(static episode => episode.LevelHints);

    internal bool HasReadAnnouncement { get; private set; }

    private int NextEpisode => _profile.InGameEpisodes + 1;

    /// <summary>Adds the stored episodes. That must happen before the level records are loaded, which end at the last known level.</summary>
    internal void Begin(UserProfile profile, LevelTest levelTest)
    {
        (_profile, _levelTest, _downloads) = (profile, levelTest, new(CloudLink.Current, levelTest));
        while (XMLParser.ReadText(StoredName(NextEpisode), FileLocation.PersistantResource, isEncrypted: true, fromDirectory: true) is { } text
            && Parse(text) is { } episode)
        {
            UpdateEpisodeLastLevelDetails(episode);
        }
    }

    /// <summary>Fetches a level of a downloaded episode again if its file is missing or damaged. For any other level it does nothing.</summary>
    internal void Mend(int level)
    {
        string name = $"Level-{level}.xml";
        if (FindEpisode(_profile.GetEpisodeNumberFromLevelNumber(level, "")) is not { } episode
            || XMLParser.ReadText(DataEncryptor.GetEncryptedString(name), FileLocation.PersistantResource, isEncrypted: true, fromDirectory: true) is { } text
            && _levelTest(text, name) is null)
        {
            return;
        }
        _downloads.Fetch([$"Episode-{episode.EpisodeNumber}/{name}"], DirectoryName, static _ => { });
    }

    internal void CheckForLevelUpdates(int? newest) => _downloads.CheckForLevelUpdates(newest);

    /// <summary>Reads how many levels the operator announces for this platform and version, and fetches the missing episodes.</summary>
    /// <param name="announcements">All of them; null to fetch only the matching one.</param>
    internal void CheckForAnnouncement(IReadOnlyList<Row>? announcements)
    {
        if (_isChecking)
            return;
        _isChecking = true;
        var key = Schema.EpisodeAnnouncements.Key(_profile.PlatForm, _profile.AppVersion);
        CloudLink.Current.Ask(call => announcements is null ? call.Tables.Get(Schema.EpisodeAnnouncements, key) : announcements.FirstOrDefault(row => row.Includes(key)), answer =>
        {
            HasReadAnnouncement |= answer.IsDone;
            CheckForNewEpisode(answer is { IsDone: true, Value: { } row } ? row.Int("TotalLevels") : 0);
        });
    }

    private static string StoredName(int episode) => DataEncryptor.GetEncryptedString($"Episode-{episode}.xml");

    private void CheckForNewEpisode(int totalLevels)
    {
        _isChecking = UserProfile.TotalLevels < totalLevels;
        if (_isChecking)
            FetchEpisode(isAdded => CheckForNewEpisode(isAdded ? totalLevels : 0));
    }

    private void FetchEpisode(Action<bool> then)
    {
        string folder = $"Episode-{NextEpisode}/";
        CloudLink.Current.Ask<(string? Document, IReadOnlyList<string> Keys)>(
            call => (call.ReadText(Bucket.Levels, folder + "Episode.xml").Value, call.Objects.List(Bucket.Levels, folder).Value),
            answer =>
            {
                if (answer.IsDone && Parse(answer.Value.Document) is { } episode)
                    _downloads.Fetch(answer.Value.Keys.Where(key => XmlVersionData.IsLevelFile(key[folder.Length..])), DirectoryName, stored => then(Keep(episode, stored)));
                else
                    then(false);
            });
    }

    /// <summary>An episode counts only with all its levels: a missing one would stop the player for good.</summary>
    private bool Keep(RuntimeEpisodeDetails episode, HashSet<string>? storedLevels)
    {
        if (storedLevels is null)
            return false;
        if (Enumerable.Range(UserProfile.TotalLevels + 1, episode.TotalLevels).FirstOrDefault(level => !storedLevels.Contains($"Level-{level}.xml")) is > 0 and var missing)
        {
            _profile.World.Log.Warn($"episode {episode.EpisodeNumber} is passed over: it lacks level {missing}");
            return false;
        }
        XMLParser.SaveXMLToPath(episode.Document, StoredName(episode.EpisodeNumber), DirectoryName, doEncrypt: true, doSavePrefs: false);
        UpdateEpisodeLastLevelDetails(episode);
        _profile.UpdateLevelIfCompelteAll();
        EpisodeAdded?.Invoke(episode);
        return true;
    }

    /// <summary>Reads the document of the next episode; null, with a warning, for a damaged one.</summary>
    private RuntimeEpisodeDetails? Parse(string? text)
    {
        try
        {
            return new(NextEpisode, XMLParser.ParseForeign(text ?? throw new FormatException(Bucket.Levels.Absence())));
        }
        catch (Exception error) when (error is XmlException or FormatException)
        {
            _profile.World.Log.Warn($"episode {NextEpisode} is passed over: {error.Message}");
            return null;
        }
    }

    private void UpdateEpisodeLastLevelDetails(RuntimeEpisodeDetails episode)
    {
        _episodes.Add(episode);
        UserProfile.TotalLevels += episode.TotalLevels;
        _profile.AllEpisodeLastLevelDetails.Add(new(episode.EpisodeNumber, episode.TotalLevels, UserProfile.TotalLevels));
        _profile.InGameEpisodes++;
        _profile.RuntimeEpisodes++;
        _profile.HardLevelDataFromList.UnionWith(episode.HardLevels);
        LevelTables.AddEpisode(episode.EpisodeNumber, episode.Tables);
    }
}
