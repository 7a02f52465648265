using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Rewards.Daily;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Wheel;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Tests.Ads;
using Tundrelle.Game.Tests.Rewards;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Tests.Screens.Rescue;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests;

/// <summary>
/// The wheel and the videos do not come back after a kill as the gains of <see cref="KillTests"/> do. A player who is killed after any
/// write of theirs owns what there was before the payment, or all that it gave.
/// </summary>
public sealed class PaymentKillTests
{
    private static string Holdings
        => $"coins {UserProfile.CurrencyBalance}, powers {ReturningPlayer.PowersOwned}, lives {LifeController.instance.livesCount}, "
            + $"infinite lives until {World.Current.Preferences.GetString("InfinteEnergyEndTimer")}, free wheel {Spin_Timer.IsSpinFree}";

    /// <param name="payment">What pays; a free booster also starts its level, which costs a life.</param>
    /// <param name="changesHoldings">False for what lasts only as long as the level.</param>
    [Theory]
    [InlineData("btn-FreeStop", true)]
    [InlineData("btn-PaidStop", true)]
    [InlineData("btn-VideoStop", false)]
    [InlineData("rescue", false)]
    [InlineData("moves", false)]
    [InlineData("combo", false)]
    [InlineData("gift", true)]
    [InlineData("power", true)]
    [InlineData("booster", true)]
    [InlineData("lives", true)]
    [InlineData("daily", true)]
    [InlineData("shop", true)]
    [InlineData("failed purchase", true)]
    public void A_kill_after_any_write_leaves_all_of_a_payment_or_none(string payment, bool changesHoldings)
    {
        var store = new RecordingStore();
        var (game, take) = Prepare(payment, store);
        game.World.Step();
        string before = Holdings;
        var kills = store.Record(() =>
        {
            take();
            game.World.Run(10);
        });
        string after = Holdings;
        Assert.Equal(changesHoldings, before != after);

        string found = "";
        foreach (var (write, folder) in kills.Index())
        {
            var next = new StartedGame(folder).ToMenu();
            found = Holdings;
            Assert.True(found == before || found == after, $"After write {write} of {kills.Count} the game started with ({found}), not ({before}) or ({after}).");
            Assert.Equal(0, next.World.Log.ErrorCount);
        }
        Assert.Equal(after, found);
    }

    /// <returns>The game at the offer, and what takes it.</returns>
    private static (LevelScreen Game, Action Take) Prepare(string payment, IStore store)
    {
        LevelScreen game;
        switch (payment)
        {
            case "btn-FreeStop" or "btn-PaidStop" or "btn-VideoStop":
                game = LostLevel.With(coins: 20, payment == "btn-FreeStop" ? null : Spin_Timer.StartSpinTimer, store: store);
                if (payment == "btn-VideoStop")
                    Videos.AwaitLoaded();
                game.Press("btn-spin");
                return (game, () => Spin(game, payment));
            case "rescue":
                game = LostLevel.With(coins: 20, store: store);
                return (game, Watch(game, "btn-video"));
            case "moves" or "combo" or "gift" or "power":
                game = new LevelScreen(store, level: 10, addFeature: LevelScreen.OrderCandies);
                return (game, PrepareLevel(payment, game));
        }

        game = MapLoop.OnMap(store: store);
        Videos.AwaitLoaded();
        switch (payment)
        {
            case "booster":
                game.Choose(1);
                game.Press("btn-video-help");
                break;
            case "lives":
                while (LifeController.instance.livesCount > 0)
                    LifeController.instance.ReduceLife();
                game.Choose(1);
                break;
            case "daily":
                StackManager.instance.SpawnUIScreen(DailyRewards.WindowName);
                game.Press("btn-box-2");
                game.World.Run(3);
                return (game, Watch(game, "btn-doubleRewards"));
            case "shop":
                StackManager.instance.OpenShopScreen(ShopOpener.Map);
                break;
            case "failed purchase":
                PurchaseFail.Show();
                break;
        }
        return (game, Watch(game, "btn-video"));
    }

    private static Action PrepareLevel(string payment, LevelScreen game)
    {
        Videos.AwaitLoaded();
        if (payment == "power")
        {
            return () =>
            {
                Assert.True(LevelScreenEvents.Current.PlayPowerVideo!(PowerId.PlusOne));
                Videos.FinishAndSettle(VideoEnd.Watched);
            };
        }
        if (payment == "combo")
        {
            game.World.Preferences.SetInt("isShownFreeCombo", 1);
            game.World.Preferences.SetInt("ShownPowerComboHelp", 1);
            FirebaseController.remoteConfig.power_combo_cap_level = 1;
            LevelLauncher.PlayAgainAlone();
            game.WaitForBoard();
            return Watch(game, "PowerComboButton");
        }
        if (payment == "gift")
        {
            UserProfile.instance!.PowerComboPerSessionCount = 6;
            LevelLauncher.PlayAgainAlone();
            game.WaitForBoard();
            return Watch(game, "btn-video_gift");
        }
        LevelScreen.Hud.moveCount = 11;
        LevelScreen.Hud.updateMovesCountText();
        LevelScreen.Hud.moveCount = 10;
        return Watch(game, "VideoRemainingMoves");
    }

    private static void Spin(LevelScreen game, string stop)
    {
        game.Press(stop);
        if (stop == "btn-VideoStop")
            Videos.FinishAndSettle(VideoEnd.Watched);
        game.WaitFor("Spin_Reward");
        game.Press("btn-playon");
        game.WaitForMoves();
    }

    private static Action Watch(LevelScreen game, string button)
    {
        Videos.AwaitLoaded();
        return () =>
        {
            game.Press(button);
            Videos.FinishAndSettle(VideoEnd.Watched);
        };
    }
}
