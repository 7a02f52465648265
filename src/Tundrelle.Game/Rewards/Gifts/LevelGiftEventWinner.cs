using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>Opens a won box, and pages through those that are still ahead. The box is granted as the popup opens.</summary>
public sealed class LevelGiftEventWinner : GiftPages
{
    public const string WindowName = "LevelGiftEventWinner";

    private const float RattleSeconds = 1.6f;

    /// <summary>The line on the page of a won box.</summary>
    public SceneObject? rewardsText { get; set; }

    /// <summary>The countdown on the page of a locked box.</summary>
    public SceneObject? timerContainer { get; set; }

    /// <summary>Appears when the rewards have landed. The page of a locked box has none.</summary>
    public SceneObject? btnClaim { get; set; }

    /// <summary>Holds the share button, which only the page of a won box has.</summary>
    public SceneObject? FB_Share { get; set; }

    public Hostess? hostess { get; set; }

    [Bound]
    public void OnClaimPressed() => Answer(() =>
    {
        ClaimFlights.Start(stage!.row!);
        Close();
    });

    protected override void OnFirstFrame()
    {
        Gifts.doShowRewardScreen = false;
        if (Gifts.GetCompletedLevelRewardDetails() is not { } won)
        {
            Close();
            return;
        }
        Pages = [.. Gifts.lstLevelGiftDetails.SkipWhile(box => box != won)];
        Gifts.ClaimLevelGift();
        Report(won.GiftType);
        Start(RewardAnim(won));
    }

    protected override void SetGiftRewards(LevelGiftEventRewards page)
    {
        bool isLocked = page != Pages[0] && UserProfile.lastUnlokedLevel < page.ShownLevel;
        stage!.Show(page.Look, page.Rewards, isLocked);
        if (!isLocked)
            stage.box!.ShowOpen();
        levelInfoText!.Object.Active = timerContainer!.Active = isLocked;
        rewardsText!.Active = btnClaim!.Active = FB_Share!.Active = !isLocked;
    }

    private IEnumerator<Wait> RewardAnim(LevelGiftEventRewards won)
    {
        stage!.Show(won.Look);
        yield return Wait.Seconds(0.6f);
        Object.PlaySound("BoxVibrateSound");
        stage.box!.Shake();
        yield return Wait.Seconds(RattleSeconds);
        hostess!.Cheer();
        yield return Start(stage.Open(won.Rewards));
        btnClaim!.Active = FB_Share!.Active = true;
        ShowPageButtons();
    }

    private void Report(GiftboxType type)
    {
        var analytics = FirebaseController.analytics;
        analytics.Gift_Achieved($"gift_{(int)type + 1}");
        if (type == GiftboxType.Gold)
            analytics.SetUserProperty_New("gift", $"{World.Preferences.AddInt("gift_Event_completed_count")}");
        analytics.SetUserProperty(UserProperty.EventPlayers, UserPropertyType.Gift);
        analytics.LogScreenName(ScreenName.gift_tournament_rewards);
    }
}
