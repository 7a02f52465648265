using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.Leagues.Windows;

/// <summary>A gift box that rattles and throws its rewards into a row.</summary>
public sealed class PrizeBox : Component
{
    /// <summary>The length of <see cref="SetRewards"/>.</summary>
    public const float Seconds = RattleDelay + RattleSeconds + GiftBox.BurstSeconds + LandingSeconds;

    private const float RattleDelay = 0.5f, RattleSeconds = 1.3f, LandingSeconds = 0.9f;

    public GiftBox Gift_Box { get; set; } = null!;

    public PrizeRow row { get; set; } = null!;

    /// <summary>Ends when the first reward has landed.</summary>
    public IEnumerator<Wait> SetRewards(IReadOnlyList<RewardDetails> rewards)
    {
        yield return Wait.Seconds(RattleDelay);
        Object.PlaySound("BoxVibrateSound");
        Gift_Box.Shake();
        yield return Wait.Seconds(RattleSeconds);
        Gift_Box.Open();
        Object.Parent!.GetBelow<Hostess>()?.Cheer();
        yield return Wait.Seconds(GiftBox.BurstSeconds);
        Object.PlaySound("gift_release");
        row.Show(rewards);
        row.SpringFrom(Gift_Box.Mouth, 0);
        yield return Wait.Seconds(LandingSeconds);
    }
}
