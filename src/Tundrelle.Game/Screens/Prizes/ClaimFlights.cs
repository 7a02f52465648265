using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Prizes;

/// <summary>Shows on the map where claimed rewards go: coins and lives to their counters, the rest to the player.</summary>
public static class ClaimFlights
{
    private const float LiftSeconds = 0.12f;
    private const float Seconds = 0.45f;
    private const float Gap = 0.07f;
    private const float Swollen = 1.25f;
    private const float Landed = 0.35f;

    /// <param name="row">The parent of the icons. It leaves its window and ends with the last flight.</param>
    /// <param name="player">Takes what has no counter; null for the portrait on the map.</param>
    public static void Start(SceneObject row, SceneObject? player = null)
    {
        if (EpisodeScreenManager.Running is not { World.IsHeadless: false, Object: var map })
            return;
        player ??= map.FindBelow("regular-frame", alsoInactive: false)?.Parent;
        row.SetParent(GameUIController.instance.UICanvas);
        row.Add<Overlay>();
        row.Get<LayoutGroup>()?.Enabled = false;
        float delay = 0;
        foreach (var icon in row.GetAllBelow<RewardIcon>().ToArray())
        {
            if (TargetOf(icon.Kind, player) is { } target)
                Fly(icon.Object, target, delay);
            delay += Gap;
        }
        row.Destroy(delay + LiftSeconds + Seconds + Gap);
    }

    private static SceneObject? TargetOf(GameRewardType kind, SceneObject? player) => kind switch
    {
        GameRewardType.Coin => EpisodeScreen.instance?.coinsImage,
        GameRewardType.SingleLife or GameRewardType.FullLives or GameRewardType.InfiniteLife => EpisodeScreen.instance?.Life_Header,
        _ => player,
    };

    private static void Fly(SceneObject icon, SceneObject target, float delay)
    {
        var size = icon.LocalScale;
        icon.ScaleTo(size * Swollen, LiftSeconds).Ease(Ease.OutSine).After(delay);
        icon.ScaleTo(size * Landed, Seconds).Ease(Ease.InSine).After(delay + LiftSeconds);
        icon.ArcTo(target.Position, Seconds).Ease(Ease.InOutSine).After(delay + LiftSeconds).OnEnd(() =>
        {
            icon.Active = false;
            if (!target.IsActiveInScene)
                return;
            target.PunchScale(new(0.25f, 0.25f, 0), 0.35f, vibrations: 5);
            target.PlaySound("coinCollectSound");
            ParticleSpawner.ParticlePool.Spawn("plus_one_collect", place: target.Position with { Z = -10 });
        });
    }
}
