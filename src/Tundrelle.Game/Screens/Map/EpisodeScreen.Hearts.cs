using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Map;

/// <summary>The heart that brings the lives of a rewarded video to the counter.</summary>
public sealed partial class EpisodeScreen
{
    private const float HeartLeavesAfter = 1.3f;
    private const float HeartFlies = 0.8f;

    private LifePanel LifeCounter => Life_Header.GetAbove<LifePanel>()!;

    /// <summary>Holds the popup queue and the counter's number until <see cref="HeartAnim"/> ends. Call it before the grant.</summary>
    public void HoldForHearts() => (shouldWaitTillAnimationCompletion, LifeCounter.Enabled) = (true, false);

    public IEnumerator<Wait> HeartAnim(int lives)
    {
        InputController.instance.DisableInput();
        try
        {
            if (RewardsCommonPopup.Open() is not { } popup)
                yield break;
            var box = popup.Start(popup.StartRewardsAnimationForEpisode(GameRewardType.SingleLife, Life_Header));
            yield return Wait.Seconds(HeartLeavesAfter);
            var heart = RewardIcon.Make(popup.powerContainer!, new(GameRewardType.SingleLife, lives)).Object;
            heart.ScaleTo(1.8f, HeartFlies / 2).Ease(Ease.OutBack);
            heart.ScaleTo(0.6f, HeartFlies / 2).After(HeartFlies / 2);
            heart.ArcTo(Life_Header.Position, HeartFlies).OnEnd(() => heart.Destroy());
            yield return Wait.Seconds(HeartFlies);
            Object.PlaySound("lifeAddAnimationSound");
            ParticleSpawner.ParticlePool.Spawn("plus_one_collect", place: Life_Header.Position with { Z = -10 });
            LifeCounter.Enabled = true;
            yield return box;
        }
        finally
        {
            (shouldWaitTillAnimationCompletion, LifeCounter.Enabled) = (false, true);
            InputController.instance.EnableInput();
        }
    }
}
