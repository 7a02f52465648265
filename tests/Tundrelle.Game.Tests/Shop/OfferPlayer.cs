using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Billing;
using Tundrelle.Game.Shop.ServerOffers;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Shop;

/// <summary>A player on the map, with the embedded cloud and a clock that only the test moves.</summary>
internal sealed class OfferPlayer
{
    public const string FirstDay = "2031-03-10";

    private readonly MemoryStore _folder = new();

    public OfferPlayer() => Begin();

    public static OfferController Offer => OfferController.instance;

    public static ITables Tables => CloudLink.Current.BackEnd.Tables;

    public static Row ProfileRow => Tables.Get(Schema.Profiles, Schema.Profiles.Key(UserProfile.uniqueId)).Value!;

    public static Row OwnRow => Tables.Get(Schema.PlayerOffers, Schema.PlayerOffers.Key(UserProfile.uniqueId, FirstDay)).Value!;

    public static Row SharedRow => Assert.Single(Tables.Scan(Schema.OfferTotals).Value);

    public static string Phase => Offer.isOfferAvailable ? "available" : Offer.isOfferCountDownStarted ? "countdown" : "none";

    public DateTime Now { get; private set; } = new(2031, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    public LevelScreen Game { get; private set; } = null!;

    /// <summary>A player who has bought the smallest coin pack, which leads to offer 14 at the next sync.</summary>
    public static OfferPlayer Payer()
    {
        var player = new OfferPlayer();
        Shopper.Request("coin11");
        player.Confirm();
        return player;
    }

    /// <summary>A payer whose offer has just started, with its popup open.</summary>
    public static OfferPlayer WithOffer()
    {
        var player = Payer();
        player.Sync();
        player.Pass(hours: 1);
        player.Game.WaitForInput(OfferScreen.WindowName);
        return player;
    }

    public void Confirm()
    {
        Game.World.Run(1);
        Game.Click("btn-get");
        Game.WaitForInput("PurchaseSuccess");
        Game.Press("btn-ok");
        Game.World.Run(3);
    }

    public void Sync()
    {
        DataBaseManager.instance.GetUserProfileData("");
        Game.World.Run(3);
    }

    public void Pass(double hours)
    {
        Now = Now.AddHours(hours);
        Game.World.Run(3);
    }

    /// <summary>Leaves the game in the background, so that a new session begins.</summary>
    public void Leave(double hours)
    {
        Game.World.SetFocus(false);
        Now = Now.AddHours(hours);
        Game.World.SetFocus(true);
        Game.World.Run(5);
    }

    public void Restart(double hoursLater)
    {
        Game.World.Quit();
        Now = Now.AddHours(hoursLater);
        Begin();
    }

    private void Begin()
    {
        Game = new(_folder, level: 1, clock: () => Now);
        MapEvents.Current.PopupSources.Clear();
        ShopEvents.Current.PopupsOverShop.Clear();
        MapLoop.LeaveLevel();
        Assert.True(Game.World.RunUntil(static () => StorePurchaseManager.Instance.IsInitialized));
        Game.World.Run(4);
    }
}
