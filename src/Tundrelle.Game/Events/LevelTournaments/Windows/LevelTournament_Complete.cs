using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Windows;

/// <summary>Pays a won run as it opens; its two counters wait for the coins and the life that fly to them. Closing it leads to the regular map.</summary>
public sealed class LevelTournament_Complete : RewardsWindow, IWindowClosed
{
    private const int MostCoins = 10;
    private const float CoinSeconds = 0.5f;
    private const float LifeSeconds = 1;

    /// <summary>The map's counter, which shows through the veil.</summary>
    private GameCurrency? _mapCoins;

    public GameCurrency Coins { get; set; } = null!;

    public infinteLifeTimer Lives { get; set; } = null!;

    public void OnWindowClosed()
    {
        _mapCoins?.Enabled = true;
        Manager.InitLevelTournament_Repeat();
        EpisodeScreenManager.instance?.RestartEntry();
    }

    protected override void OnFirstFrame()
    {
        Object.PlaySound("TournamentCompleteSound");
        ShowRewards(Rewards);
        foreach (var (icon, reward) in rewardsContainer.Icons.Zip(Rewards))
        {
            if (reward.Id == GameRewardType.Coin)
                Start(StartCoinAnimation(icon.Object, reward.Value));
            else if (reward.Id == GameRewardType.InfiniteLife)
                Start(StartLifeAnimation(icon.Object));
        }
        Manager.CompleteTournament();
    }

    private IEnumerator<Wait> StartCoinAnimation(SceneObject icon, int coins)
    {
        var target = Coins.Object.Find("img-coin")!;
        _mapCoins = EpisodeScreenManager.instance?.Object.GetBelow<GameCurrency>();
        FollowBalance(false);
        yield return Wait.Seconds(1);
        for (int coin = 0; coin < Math.Min(coins, MostCoins); coin++)
        {
            RewardFlights.Coin(Object, icon.Position, target.Position, CoinSeconds).OnEnd(() =>
            {
                Sparkle(target);
                Object.PlaySound("coinCollectSound");
            });
            yield return Wait.Seconds(0.05f);
        }
        yield return Wait.Seconds(CoinSeconds);
        FollowBalance(true);
    }

    private void FollowBalance(bool follows)
    {
        Coins.Enabled = follows;
        _mapCoins?.Enabled = follows;
    }

    private IEnumerator<Wait> StartLifeAnimation(SceneObject icon)
    {
        var target = Lives.Object.Find("img-heart")!;
        var count = Lives.Get<LifePanel>()!;
        Lives.Enabled = count.Enabled = false;
        yield return Wait.Seconds(1.15f);
        var heart = RewardIcon.Make(Object, new(GameRewardType.InfiniteLife, 1));
        heart.amount!.Object.Active = false;
        heart.Object.Position = icon.Position;
        heart.Object.ScaleTo(0.7f, LifeSeconds);
        heart.Object.ArcTo(target.Position, LifeSeconds);
        yield return Wait.Seconds(LifeSeconds);
        heart.Object.Destroy();
        Lives.Enabled = count.Enabled = true;
        Sparkle(target);
        Object.PlaySound("lifeAddAnimationSound");
    }

    private void Sparkle(SceneObject target) => ParticleSpawner.ParticlePool.Spawn("count increase gift event", Object, target.Position);
}
