using System.Globalization;
using System.Xml.Linq;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>What the box of each episode holds. One list serves for showing and for granting.</summary>
public sealed class EpisodeRewards
{
    public const string ContentPath = "Map/EpisodeRewards";

    /// <summary>In a downloaded episode this id stands for hours of infinite lives; all others are power ids.</summary>
    private const int InfiniteLivesId = 20;

    private readonly Box[] _boxes;

    private EpisodeRewards(Box[] boxes) => _boxes = boxes;

    /// <summary>The rewards of a shipped or a downloaded episode; empty when it has none.</summary>
    public static IReadOnlyList<RewardDetails> Of(int episode)
        => UpdateManager.instance.FindEpisode(episode) is { } downloaded
            ? Of(downloaded.EpisodeCompleteReward)
            : World.Current.Content.Files.Parsed(ContentPath, Read)?.ListOf(episode) ?? [];

    /// <summary>Leaves out repeated ids, and those that a box cannot hold.</summary>
    public static IReadOnlyList<RewardDetails> Of(EpisodeCompleteRewards downloaded) =>
    [
        .. Numbers(downloaded.RewardId).Zip(Numbers(downloaded.RewardCount), static (id, count) => new RewardDetails(KindOf(id), count))
            .Where(IsAllowed).DistinctBy(static reward => reward.Id),
    ];

    /// <exception cref="FormatException">The file has a fault.</exception>
    public static EpisodeRewards Read(string text, string file) => new([.. XDocument.Parse(text).Root!.Elements("Box").Select(box => new Box(
        (int?)box.Attribute("episode") ?? throw new FormatException($"{file}: a Box has no 'episode'."),
        (int?)box.Attribute("every") ?? 0,
        [.. ((string?)box.Attribute("rewards") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(item
            => RewardDetails.Read(item) is { } reward && IsAllowed(reward) ? reward : throw new FormatException($"{file}: a box cannot hold '{item}'."))]))]);

    /// <summary>The list of the first row that applies; empty when none does.</summary>
    public IReadOnlyList<RewardDetails> ListOf(int episode) => Array.Find(_boxes, box => box.Covers(episode))?.Rewards ?? [];

    private static GameRewardType KindOf(int id) => id switch
    {
        InfiniteLivesId => GameRewardType.InfiniteLife,
        PowerId.CookieBreaker => GameRewardType.CookieKid,
        <= (int)GameRewardType.BombStripe => (GameRewardType)id,
        _ => 0,
    };

    private static bool IsAllowed(RewardDetails reward) => reward.Value > 0 && reward.Id is GameRewardType.InfiniteLife or GameRewardType.CookieKid
        or (>= GameRewardType.PlusOne and <= GameRewardType.BombStripe and not (GameRewardType.Swap or GameRewardType.RocketPower));

    private static IEnumerable<int> Numbers(string text)
        => text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static number => int.Parse(number, CultureInfo.InvariantCulture));

    private sealed record Box(int Episode, int Every, RewardDetails[] Rewards)
    {
        public bool Covers(int episode) => episode == Episode || (Every > 0 && episode > Episode && (episode - Episode) % Every == 0);
    }
}
