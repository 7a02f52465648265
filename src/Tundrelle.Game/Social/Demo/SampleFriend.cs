using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Social.Demo;

/// <summary>A made-up friend of the sample network.</summary>
/// <param name="Lead">How many levels they are ahead of the player when they first meet.</param>
internal sealed record SampleFriend(string Id, string Name, int Avatar, int Lead)
{
    /// <summary>A friend has scores for this many levels below their own.</summary>
    private const int ScoredLevels = 60;

    public static IReadOnlyList<SampleFriend> All { get; } =
    [
        new("sample-1", "Mina (sample)", 13, 0),
        new("sample-2", "Otto (sample)", 2, 2),
        new("sample-3", "Pip (sample)", 6, 2),
        new("sample-4", "Juno (sample)", 8, 4),
        new("sample-5", "Basil (sample)", 14, 7),
        new("sample-6", "Wren (sample)", 9, 13),
        new("sample-7", "Teo (sample)", 11, 26),
        new("sample-8", "Clover (sample)", 16, -3),
    ];

    /// <summary>Gives the friends profiles and scores, unless they have some. Samples never go into remote tables.</summary>
    public static void WriteRows()
    {
        if (CloudLink.Current.BackEnd.IsRemote)
            return;
        var (playerLevel, lastLevel) = (UserProfile.lastUnlokedLevel, UserProfile.TotalLevels);
        CloudLink.Current.Ask<int>(call => All.Count(friend => friend.Write(call.Tables, Math.Clamp(playerLevel + friend.Lead, 1, lastLevel))));
    }

    public int ScoreOn(int level) => 4000 + Math.Min(level, 30) * 500 + (level * 37 + Avatar * 53) % 41 * 470;

    private bool Write(ITables tables, int lastUnlocked)
    {
        var profile = Schema.Profiles.Key(Id).With(new() { ["FB_Id"] = Id, ["UserName"] = Name, ["LastUnlockedLevel"] = lastUnlocked });
        return tables.Put(Schema.Profiles, profile, onlyIfAbsent: true).WasAccepted && tables.PutMany(Schema.Levels,
        [
            .. Enumerable.Range(1, lastUnlocked - 1).TakeLast(ScoredLevels)
                .Select(level => Schema.Levels.Key(Id, level).With(new() { ["LevelScore"] = ScoreOn(level) })),
        ]).WasAccepted;
    }
}
