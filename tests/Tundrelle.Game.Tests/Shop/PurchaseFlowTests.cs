using Tundrelle.Engine.Input;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Shop;

public class PurchaseFlowTests
{
    private static readonly string s_small = InAppDataManager.IdOf("coin11");
    private static readonly string s_medium = InAppDataManager.IdOf("coin21");

    private static UserProfile Profile => UserProfile.instance!;

    [Fact]
    public void Hammering_on_a_price_does_not_answer_the_stores_question()
    {
        var world = new Shopper().World;
        Shopper.Request("coin11");
        Assert.True(world.RunUntil(() => world.Find("btn-get") is not null, 2));
        // The first press still misses the button, which is on its way.
        world.Input.Report(new PointerEvent(PointerPhase.Down, default));
        for (int press = 0; press < 10; press++)
        {
            world.Run(0.3);
            world.Find("btn-get")!.Get<Button>()!.Press();
        }

        world.Run(0.6);
        world.Find("btn-get")!.Get<Button>()!.Press();
        world.Run(0.1);
        Assert.Null(world.Find("btn-get"));
    }

    [Fact]
    public void A_kill_after_any_step_of_a_purchase_leaves_it_granted_once_with_the_items_that_were_asked_for()
    {
        var game = new Shopper();
        int before = UserProfile.CurrencyBalance;
        InAppDataManager.instance.ChangeProduct(InAppDataManager.IdOf("spuseroffercoin13"), static offer => offer with { purchaserewardsdata = [new("coin", 777)] });
        Shopper.Request("spuseroffercoin13");
        game.World.Run(1);
        List<IStore> kills = [RecordingStore.Copy(game.World.Store)];
        game.World.Find("btn-get")!.Get<Button>()!.Press();
        for (int step = 0; step < 8; step++, game.World.Step())
            kills.Add(RecordingStore.Copy(game.World.Store));

        foreach (var (step, folder) in kills.Index())
        {
            int orders = step == 0 ? 0 : 1;
            var restarted = new Shopper(folder: folder);
            DataBaseManager.instance.GetCurrentUserInapp();
            restarted.World.Run(2);
            Assert.Equal((before + 777 * orders, orders, orders, orders), (UserProfile.CurrencyBalance, Profile.GetTotalInAppCount(),
                Profile.PurchasedSkus.Count(), DataBaseManager.instance.lstUserInAppTypes.Count));
            Assert.Equal("GamePlay", LevelScreen.Top);
        }
    }

    [Fact]
    public void The_product_that_the_store_completed_is_granted_once_however_late_and_often_it_answers()
    {
        var store = new ScriptedStore();
        var game = new Shopper(store);
        Shopper.Request("coin11");
        game.World.Run(31);
        Assert.True(InputController.canInput);

        Shopper.Request("coin21");
        store.Complete(s_small, "late");
        store.Complete(s_small, "late");
        Assert.Empty(store.Finished);
        game.World.Run(3);
        Assert.Equal(30, game.Gained);
        Assert.False(InputController.canInput);

        store.Complete(s_medium, "second");
        store.Fail(s_medium);
        store.Complete(s_medium, "third");
        store.Complete("unknown", "fourth");
        game.World.Run(3);
        Assert.Equal(30 + 80 + 80, game.Gained);
        Assert.Equal(["coin11 done", "coin21 done", "coin21 done"], game.Answers);
        Assert.Equal(["late", "second", "third"], store.Finished.Distinct());
        Assert.Equal(("Both", "1 €"), (Profile.PayingUserType, InAppDataManager.instance.InAppData[0].price));
    }

    [Fact]
    public void An_order_that_arrives_in_a_level_from_a_file_stays_open_for_the_players_own_game()
    {
        var store = new ScriptedStore();
        var game = new Shopper(store, GameStart.StoreBeside(new MemoryStore()));
        store.Complete(s_small, "open");
        game.World.Run(1);
        Assert.Equal(30, game.Gained);
        Assert.Empty(store.Finished);
    }

    [Fact]
    public void An_order_stays_open_until_its_coins_are_saved()
    {
        var store = new ScriptedStore();
        var folder = new RecordingStore { IsSafe = false };
        var game = new Shopper(store, folder);
        Shopper.Request("coin11");
        store.Complete(s_small, "unsaved");
        game.World.Run(3);
        Assert.Equal(30, game.Gained);
        Assert.Empty(store.Finished);

        folder.IsSafe = true;
        game.World.Step();
        Assert.Equal(["unsaved"], store.Finished);
    }

    [Theory]
    [InlineData("coin11")]
    [InlineData("coin61")]
    [InlineData("unknown")]
    public void A_refused_or_unavailable_product_is_answered_once_and_frees_the_input(string name)
    {
        var store = new ScriptedStore();
        var game = new Shopper(store);
        Shopper.Request(name);
        store.Fail(s_small);
        store.Fail(s_small);
        game.World.Run(2.2);
        Assert.Equal([$"{name} failed"], game.Answers);
        Assert.True(InputController.canInput);
        Assert.Equal((0, 0), (game.Gained, Profile.GetTotalInAppCount()));
    }

    [Fact]
    public void Adverts_are_bought_off_once_and_restored_by_a_second_purchase_a_restore_or_the_next_start()
    {
        var game = new Shopper();
        CoinShop.OpenRemoveAds();
        game.Click("RemoveAdsInfoPopup", "btn-ok");
        game.Screen.Click("btn-get");
        Assert.True(InAppDataManager.AreAdsRemoved);
        game.Screen.WaitForInput("PurchaseSuccess");
        game.Click("PurchaseSuccess", "btn-ok");

        foreach (var restore in new Action[] { static () => Shopper.Request("removeads"), InAppDataManager.instance.RestorePurchase })
        {
            game.World.Preferences.Delete("removeAds");
            restore();
            game.Screen.WaitFor("CommonPopup");
            Assert.True(InAppDataManager.AreAdsRemoved && InputController.canInput);
            game.Screen.PressBack();
        }
        Assert.Equal(25, game.Gained);
        Assert.Equal(["removeads done"], game.Answers);

        game.World.Preferences.Delete("removeAds");
        game.World.Quit();
        _ = new Shopper(folder: game.World.Store);
        Assert.True(InAppDataManager.AreAdsRemoved);
    }

    [Fact]
    public void The_second_store_consumes_a_paid_item_only_when_it_is_finished()
    {
        var plugin = new OwningStore();
        var game = new Shopper(new SecondStoreBilling(plugin));
        Assert.Equal(["left over"], plugin.Consumed);
        Assert.Equal([s_small], Profile.PurchasedSkus);
        Assert.True(InAppDataManager.AreAdsRemoved);
        Shopper.Request("coin11");
        game.World.Run(3);
        Assert.Equal(["coin11 failed"], game.Answers);
    }

    [Fact]
    public void A_receipt_is_read_as_it_was_written_and_any_other_text_gives_none()
    {
        var receipt = new GooglePurchaseReceipt("o\"1", "p", "x", 1_800_000_000_000, 2, "t");
        Assert.Equal(receipt, GooglePurchaseReceipt.GetGooglePurchaseData(receipt.Write("Practice")));
        Assert.All(["", "[]", "{}", """{"Payload":3}""", """{"Payload":"{\"json\":\"7\"}"}"""], static text => Assert.Null(GooglePurchaseReceipt.GetGooglePurchaseData(text)));
    }

    private sealed class OwningStore : ISecondStore
    {
        public List<string> Consumed { get; } = [];

        public void GetProductsDetails(Action<IReadOnlyList<StoreProduct>> done) => done([new(s_small, "2", "EUR"), new(InAppDataManager.RemoveAdsId, "3", "EUR")]);

        public void GetOwnedList(Action<IReadOnlyList<OwnedItem>> done) => done([new(s_small, "left over", true), new(InAppDataManager.RemoveAdsId, "lasting", false)]);

        public void StartPayment(string itemId, Action<OwnedItem?> done) => done(null);

        public void Consume(string purchaseId) => Consumed.Add(purchaseId);
    }
}
