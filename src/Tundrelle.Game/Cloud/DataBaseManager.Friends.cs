using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Sync;

namespace Tundrelle.Game.Cloud;

/// <summary>The cloud profile of a friend, who is known by their social id.</summary>
public sealed record FriendsAllData(string FB_Id, string Unique_Id, int LastUnlockedLevel);

/// <summary>One person's score on one level.</summary>
public sealed record FriendsLevelData(string FB_Id, int LevelNo, int LevelScore);

public sealed partial class DataBaseManager
{
    /// <summary>Friends in one piece of cloud work, so that it ends well within the time limit.</summary>
    private const int FriendsAtOnce = 20;

    /// <summary>Looks up the profiles of friends. Those without one are left out.</summary>
    /// <param name="then">Gets null when a request failed.</param>
    public void GetFriendsLastUnlockedLevels(IReadOnlyList<string> socialIds, Action<List<FriendsAllData>?> then)
        => AskForEach(socialIds, then, static (call, id) => BestProfileOf(call, id) is { } row
            ? new(id, row.Text("Unique_Id"), row.Int(ProfileRow.LastUnlockedLevel)) : null);

    /// <summary>Reads the scores of those friends who have won a level.</summary>
    /// <param name="then">Gets null when a request failed.</param>
    public void GetUserFriendsLevelsScore(int levelNo, IEnumerable<FriendsAllData> friends, Action<List<FriendsLevelData>?> then)
        => AskForEach([.. friends.Where(friend => friend.LastUnlockedLevel >= levelNo)], then, (call, friend)
            => call.Tables.Get(Schema.Levels, Schema.Levels.Key(friend.Unique_Id, levelNo)).Value?.Int("LevelScore") is > 0 and { } score
                ? new(friend.FB_Id, levelNo, score) : null);

    private void AskForEach<TFriend, T>(IReadOnlyList<TFriend> friends, Action<List<T>?> then, Func<CloudCall, TFriend, T?> read) where T : class
    {
        List<T>? found = [];
        foreach (var some in friends.Chunk(FriendsAtOnce))
        {
            Ask<List<T>>(call => some.Select(friend => read(call, friend)).OfType<T>().ToList(), answer =>
            {
                if (answer.IsDone)
                    found?.AddRange(answer.Value);
                else
                    found = null;
            });
        }
        Link.Post(() => then(found));
    }
}
