using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Social.Network;

namespace Tundrelle.Game.Social;

public sealed partial class FacebookManager
{
    private readonly Queue<PlayingFriendsData> _picturesDue = [];
    private readonly Dictionary<int, List<FriendsLevelData>> _scoresByLevel = [];
    private int _logouts;

    public event Action? OnPlayingFriendsListReceived;

    /// <summary>The picture of the person with this social id has arrived.</summary>
    public event Action<string>? OnImageDownloadCompleted;

    /// <summary>The friends' last unlocked levels were read from the cloud.</summary>
    public event Action? OnFriendsLastUnlockedLevelFetched;

    /// <summary>The player's own entry and the friends who play; empty while logged out.</summary>
    public List<PlayingFriendsData> lstPlayingFriendsData { get; } = [];

    /// <summary>The network does not tell who could be invited, so only samples fill this list.</summary>
    public List<InvitableFriendsData> lstInvitableFriendsData { get; } = [];

    /// <summary>The friends who play, without the player.</summary>
    public IEnumerable<PlayingFriendsData> Friends => lstPlayingFriendsData.Where(static friend => friend.id != MeId);

    public Person? Find(string id) => lstPlayingFriendsData.Concat<Person>(lstInvitableFriendsData).FirstOrDefault(person => person.id == id);

    /// <summary>Raises <see cref="OnPlayingFriendsListReceived"/>: at once when the friends are known, and not at all offline.</summary>
    public void GetPlayingFriendsList()
    {
        if (!isInternetAvailable)
            return;
        if (Friends.Any())
        {
            OnPlayingFriendsListReceived?.Invoke();
            return;
        }
        Read("/me/friends", answer =>
        {
            if (GraphJson.Friends(answer.Text) is not { } friends)
                return;
            AddPlaying(friends);
            GetFriendsLastUnlockedLevels();
            OnPlayingFriendsListReceived?.Invoke();
        });
    }

    /// <summary>Fetches the friends' scores of a level, once for each login. After a failure it gives none, and asks again next time.</summary>
    public void GetUserFriendsLevelsScore(int levelNo, Action<IReadOnlyList<FriendsLevelData>> then)
    {
        if (_scoresByLevel.TryGetValue(levelNo, out var known))
        {
            then(known);
            return;
        }
        var friends = Friends.Select(static friend => new FriendsAllData(friend.id, friend.uniqueId, friend.LastUnlockedLevel));
        DataBaseManager.instance.GetUserFriendsLevelsScore(levelNo, friends, WhileLoggedIn<List<FriendsLevelData>?>(scores =>
        {
            if (scores is { Count: > 0 })
                _scoresByLevel[levelNo] = scores;
            then(scores ?? []);
        }));
    }

    /// <summary>Takes a level's scores without asking the cloud, for windows that are shown alone.</summary>
    internal void KeepScores(int levelNo, List<FriendsLevelData> scores) => _scoresByLevel[levelNo] = scores;

    private void GetFriendsLastUnlockedLevels()
        => DataBaseManager.instance.GetFriendsLastUnlockedLevels([.. Friends.Select(static friend => friend.id)], WhileLoggedIn<List<FriendsAllData>?>(profiles =>
        {
            if (profiles is null)
                return;
            foreach (var (friend, profile) in Friends.Join(profiles, static friend => friend.id, static profile => profile.FB_Id, ValueTuple.Create))
                (friend.uniqueId, friend.LastUnlockedLevel) = (profile.Unique_Id, profile.LastUnlockedLevel);
            OnFriendsLastUnlockedLevelFetched?.Invoke();
        }));

    private void AddPlaying(IEnumerable<PlayingFriendsData> people)
    {
        bool wasIdle = _picturesDue.Count == 0;
        foreach (var person in people.ExceptBy([.. lstPlayingFriendsData.Select(static known => known.id)], static person => person.id))
        {
            lstPlayingFriendsData.Add(person);
            _picturesDue.Enqueue(person);
        }
        if (wasIdle)
            DownloadImageFromFacebook();
    }

    /// <summary>Downloads the queued pictures one after the other; a failed one is passed over.</summary>
    private void DownloadImageFromFacebook()
    {
        if (!_picturesDue.TryPeek(out var person))
            return;
        Read($"/{person.id}/picture", answer =>
        {
            _picturesDue.Dequeue();
            DownloadImageFromFacebook();
            if (answer.Texture is null)
                return;
            person.sprite = answer.Texture;
            if (person.id == MeId)
            {
                SocialAccount.MePicture = person.sprite;
                SocialAccount.AnnounceChange();
            }
            OnImageDownloadCompleted?.Invoke(person.id);
        });
    }

    private void ForgetPlayer()
    {
        _logouts++;
        _isReadingInbox = false;
        SocialAccount.MePicture = null;
        lstPlayingFriendsData.Clear();
        lstInvitableFriendsData.Clear();
        lstAppRequestsData.Clear();
        _picturesDue.Clear();
        _scoresByLevel.Clear();
    }
}
