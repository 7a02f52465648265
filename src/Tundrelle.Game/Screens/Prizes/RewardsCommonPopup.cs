using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Prizes;

/// <summary>
/// Opens a gift box and flies one reward to where it belongs. The caller opens the popup and starts one of the three
/// routines, which closes it.
/// </summary>
public sealed class RewardsCommonPopup : Component, IPausesLevel, INavigationController
{
    public const string WindowName = "RewardsCommonPopup";

    private const float OpeningSeconds = 0.85f;
    private const float CoinSeconds = 0.8f;
    private const float CoinGap = 0.05f;
    private const int RescueMoves = 3;

    /// <summary>The order at which the target of a flight shows through the veil.</summary>
    private const int LiftedOrder = 25;

    private OwnOrder? _lifted;
    private bool _isDone;

    public GiftBox? giftAnimation { get; set; }

    /// <summary>The parent of everything that flies.</summary>
    public SceneObject? powerContainer { get; set; }

    public SceneObject? veil { get; set; }

    public static RewardsCommonPopup? Open() => StackManager.instance.SpawnUIScreen(WindowName)?.Get<RewardsCommonPopup>();

    /// <summary>On the map. Grants the coins of a game update at once, before their flight; a life is granted by the caller.</summary>
    /// <param name="endPoint">The picture in the counter that receives the reward; the counter shows through the veil.</param>
    public IEnumerator<Wait> StartRewardsAnimationForEpisode(GameRewardType rewardToGive, SceneObject? endPoint)
    {
        int coins = rewardToGive == GameRewardType.Coin ? Math.Max(0, FirebaseController.remoteConfig.gameupdate_coin) : 0;
        if (coins > 0)
            UserProfile.AddCurrency(coins, GoldType.Free, shownAfter: 1 + OpeningSeconds + CoinSeconds);
        if (rewardToGive is GameRewardType.Coin or GameRewardType.SingleLife)
        {
            Lift(endPoint?.Parent);
            yield return Wait.Seconds(rewardToGive == GameRewardType.Coin ? 1 : 0.5f);
        }
        yield return Start(OpenBox(0));
        if (rewardToGive == GameRewardType.Coin)
            yield return Start(FlyCoins(coins, endPoint?.Position ?? Vector3.Zero));
        else if (rewardToGive == GameRewardType.SingleLife)
            yield return Wait.Seconds(1.3f);
        Close();
    }

    /// <summary>In a level. Flies a booster to its cells, where the board then places it, or grants three moves.</summary>
    /// <param name="cells">One cell; for the pair, the cells of the wrapped and of the striped candy.</param>
    public IEnumerator<Wait> StartRewardsAnimationForGamePlay(GameRewardType rewardToGive, params IReadOnlyList<BlockManager> cells)
    {
        yield return Start(OpenBox(1.2f));
        if (rewardToGive == GameRewardType.ThreeMove)
        {
            yield return Start(FlyToHud(rewardToGive, 1.5f, GamePlayUI.instance.PlaceOfMoves));
            GamePlay.instance?.AddMovesLeft(RescueMoves);
        }
        else if (rewardToGive is GameRewardType.Rainbow or GameRewardType.BombPlus or GameRewardType.BombStripe)
        {
            Uncover();
            GameRewardType[] kinds = rewardToGive == GameRewardType.BombStripe ? [GameRewardType.Bomb, GameRewardType.Stripe] : [rewardToGive];
            foreach (var (kind, cell) in kinds.Zip(cells))
            {
                var icon = Release(kind);
                icon.ScaleTo(1, 0.5f).Ease(Ease.OutSine);
                icon.ArcTo(cell._Block.Position, 1).OnEnd(() => icon.Destroy());
            }
            yield return Wait.Seconds(1);
        }
        Close();
        // Closing a window opens the input gate soon afterwards. While the booster is still landing, the board does that later.
        if (GamePlay.instance is { } board && (board.IsEndingMove || board.Pending.IsMoving))
            InputController.instance.DisableInput();
    }

    /// <summary>In a level. Flies a power to its button; the caller grants it.</summary>
    public IEnumerator<Wait> StartRewardsAnimationForFreePowers(GameRewardType rewardToGive, SceneObject? button)
    {
        if (button is not null)
        {
            yield return Start(OpenBox(1.2f));
            if (rewardToGive is GameRewardType.PlusOne or GameRewardType.hammer or GameRewardType.FillTray
                or GameRewardType.PlusPower or GameRewardType.CookieKid)
            {
                yield return Start(FlyToHud(rewardToGive, 1.2f, button.Position));
            }
        }
        Close();
    }

    /// <summary>Only the end of the flight closes the popup.</summary>
    public bool OnBackButton() => _isDone;

    protected override void OnDisable() => _lifted.Live()?.Destroy();

    private void Lift(SceneObject? counter)
    {
        if (counter is null || counter.Get<OwnOrder>() is not null)
            return;
        _lifted = counter.Add<OwnOrder>();
        _lifted.Order = LiftedOrder;
    }

    private IEnumerator<Wait> OpenBox(float delay)
    {
        giftAnimation!.Shake();
        yield return Wait.Seconds(delay + OpeningSeconds - 2 * GiftBox.BurstSeconds);
        Object.PlaySound("boxAnimSound");
        giftAnimation.Open();
        yield return Wait.Seconds(2 * GiftBox.BurstSeconds);
    }

    private IEnumerator<Wait> FlyCoins(int coins, Vector3 target)
    {
        for (int i = 0; i < coins; i++)
        {
            RewardFlights.Coin(powerContainer!, giftAnimation!.Mouth, target, CoinSeconds).OnEnd(() => Object.PlaySound("coinCollectSound"));
            yield return Wait.Seconds(CoinGap);
        }
        yield return Wait.Seconds(1);
    }

    private IEnumerator<Wait> FlyToHud(GameRewardType kind, float swollen, Vector3 target)
    {
        var icon = Release(kind);
        icon.MoveTo(icon.Position + new Vector3(0, 1.5f, 0), 0.5f).Ease(Ease.OutSine);
        icon.ScaleTo(swollen, 0.5f).Ease(Ease.OutSine);
        yield return Wait.Seconds(0.7f);
        Uncover();
        icon.MoveTo(target with { Z = icon.Position.Z }, 0.4f).Ease(Ease.OutSine);
        icon.ScaleTo(0.5f, 0.35f).Ease(Ease.OutSine);
        yield return Wait.Seconds(0.4f);
        icon.Destroy();
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", place: target with { Z = -10 });
    }

    private SceneObject Release(GameRewardType kind)
    {
        var icon = RewardIcon.Make(powerContainer!, new(kind, 1));
        icon.amount!.Object.Active = kind == GameRewardType.ThreeMove;
        icon.Object.LocalScale = new(0.3f);
        Object.PlaySound("rewardSound");
        return icon.Object;
    }

    /// <summary>Takes box and veil away, so that the player sees where the reward lands.</summary>
    private void Uncover()
    {
        veil!.FadeTo(0, 0.4f);
        Object.RestartTween("leave", below: true);
    }

    private void Close()
    {
        _isDone = true;
        StackManager.instance.Close(Object);
    }
}
