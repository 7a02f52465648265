using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>The powers that a level's videos give. The stock grows at the video's end; the bar shows it when the power has landed.</summary>
internal static class VideoPowers
{
    private const float FlightDelay = 0.5f;

    /// <summary>The unlocked buttons of the bar whose power a video can give.</summary>
    public static List<PowerButton> OnBar => GamePlayUI.instance.PowerPanelBottom?.powersList.FindAll(
        static button => button.IsUnlocked && button.Id != PowerId.Swap) ?? [];

    public static GameRewardType KindOf(int powerId) => powerId switch
    {
        PowerId.Hammer => GameRewardType.hammer,
        PowerId.FillTray => GameRewardType.FillTray,
        PowerId.Bomb => GameRewardType.PlusPower,
        PowerId.CookieBreaker => GameRewardType.CookieKid,
        _ => GameRewardType.PlusOne,
    };

    public static void Grant(int powerId)
    {
        GameProcess.instance?.OtherVideoWatched = true;
        UserProfile.instance?.AddPowers(powerId, 1, PowerSetOperation.PurchasedByVideo);
        GamePlayUI.instance.PowerPanelBottom?.Find(powerId)?.HoldCount();
        FirebaseController.analytics.Watch_video_popup_claim(UserProfile.CurrentLevel, KindOf(powerId).ToString());
    }

    /// <summary>Flies a granted power out of a gift box to its button.</summary>
    public static void ClaimVideoGift(int powerId) => GamePlayUI.instance.Start(Fly(powerId));

    private static IEnumerator<Wait> Fly(int powerId)
    {
        var hud = GamePlayUI.instance;
        var button = hud.PowerPanelBottom?.Find(powerId);
        hud.PowerPanelBottom?.AwaitPower(true);
        InputController.instance.DisableInputForDelay(2 * FlightDelay);
        yield return Wait.Seconds(FlightDelay);
        var popup = RewardsCommonPopup.Open()!;
        yield return popup.Start(popup.StartRewardsAnimationForFreePowers(KindOf(powerId), button?.Object));
        button?.ShowPurchase(delay: 0);
        hud.PowerPanelBottom?.AwaitPower(false);
        PlayState.OnMessageClosed();
    }
}
