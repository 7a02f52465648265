using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>A row with the rewards of an episode's box. It shrinks when there are more than fit.</summary>
public sealed class EpisodeRewardRow : Component
{
    /// <summary>How many icons fit at full size.</summary>
    public int Room { get; set; } = 3;

    public List<RewardIcon> Show(int episode) => Show(EpisodeRewards.Of(episode));

    public List<RewardIcon> Show(IReadOnlyList<RewardDetails> rewards)
    {
        var icons = RewardIcon.Fill(Object, rewards);
        Object.LocalScale = new Vector3((float)Room / Math.Max(icons.Count, Room));
        return icons;
    }
}
