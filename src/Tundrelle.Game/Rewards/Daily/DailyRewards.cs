using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Social;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Daily;

/// <summary>The daily bonus: the player opens one of several boxes, and the others show what else was possible.</summary>
public sealed class DailyRewards : Popup, IShareSubject
{
    public const string WindowName = "DailyRewards";

    private const float RattleSeconds = 0.35f;
    private const float RevealGap = 0.15f;
    private const float DoubledDelay = 0.5f;

    /// <summary>Holds the boxes, at most as many as there are prizes.</summary>
    public SceneObject? BoxContainer { get; set; }

    /// <summary>Asks for a choice at first, and invites the player back at the end.</summary>
    public Label? TomorrowTextAnim { get; set; }

    /// <summary>Shown when all boxes are open.</summary>
    public SceneObject? ButtonContainer { get; set; }

    public SceneObject? VideoButton { get; set; }

    public Hostess? hostess { get; set; }

    /// <summary>The daily bonus's number of the granted reward; -1 until a box is opened.</summary>
    public int earnedRewardID { get; private set; } = -1;

    public bool isRewardClaimed => earnedRewardID != -1;

    int IShareSubject.SharedNumber => earnedRewardID;

    /// <param name="number">From 1.</param>
    [Bound]
    public void OnBoxpressed(int number)
    {
        if (isRewardClaimed || StackManager.instance.PeekScreen() != Object)
            return;
        var prize = World.Rules.Pick(DailyPrizes.Lots());
        earnedRewardID = prize.Id;
        UserProfile.instance?.Grant([prize.Reward], RewardSource.Bonus);
        Start(BoxAnimation(BoxContainer!.Children[number - 1], prize));
    }

    [Bound]
    public void OnClosePressed() => Answer(Close);

    [Bound]
    public void OnVideoButtonClicked() => Answer(() =>
    {
        if (!RequireInternet())
            return;
        VideoButton?.Active = false;
        RewardedVideo.Show(this, AdPlacement.DoubleDailyRewards, OnVideoCompleted);
    });

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.daily_rewards);
        PowerFlags.Refresh();
    }

    protected override void OnFirstFrame()
    {
        MegaBonusManager.instance.ShowDailyBonus = false;
        var boxes = BoxContainer!.GetAllBelow<GiftBox>();
        foreach (var (index, box) in boxes.Index())
            box.ShowClosed(1 - (index + 1f) / boxes.Count);
    }

    private void OnVideoCompleted()
    {
        var reward = DailyPrizes.All.First(prize => prize.Id == earnedRewardID).Reward;
        UserProfile.instance?.Grant([reward], RewardSource.Video);
        Later(DoubledDelay, () => Open("DouobleDailyRewards")!.Get<DouobleDailyRewards>()!.Show(reward, Object));
    }

    private IEnumerator<Wait> BoxAnimation(SceneObject chosen, DailyPrize prize)
    {
        InputController.instance.DisableInput();
        try
        {
            var box = chosen.GetBelow<GiftBox>()!;
            Object.PlaySound("bagTouch");
            chosen.MoveToFront();
            chosen.RestartTween("chosen", below: true);
            box.Shake();
            yield return Wait.Seconds(RattleSeconds);
            Object.PlaySound("bagOpen");
            box.Open();
            yield return Wait.Seconds(GiftBox.BurstSeconds);
            Object.PlaySound("rewardSound");
            Reveal(chosen, prize);
            hostess!.Cheer();
            yield return Wait.Seconds(1);
            yield return Start(OpenOthers(chosen, prize));
            TomorrowTextAnim!.setTextWithID(World.Looks.Coin() ? "txrDRTomorrow1" : "txrDRTomorrow2");
            TomorrowTextAnim!.Bump();
            ButtonContainer!.Active = true;
        }
        finally
        {
            InputController.instance.EnableInput();
        }
    }

    private IEnumerator<Wait> OpenOthers(SceneObject chosen, DailyPrize won)
    {
        var missed = DailyPrizes.All.Where(prize => prize != won).ToList();
        World.Looks.Shuffle(missed);
        foreach (var (place, prize) in BoxContainer!.Children.Where(place => place != chosen).Zip(missed).ToArray())
        {
            place.GetBelow<GiftBox>()!.Open(isFestive: false);
            place.RestartTween("missed", below: true);
            Later(GiftBox.BurstSeconds, () =>
            {
                Object.PlaySound("bagZoom");
                Reveal(place, prize);
            });
            yield return Wait.Seconds(RevealGap);
        }
        yield return Wait.Seconds(GiftBox.BurstSeconds + 0.2f);
    }

    private static void Reveal(SceneObject place, DailyPrize prize)
    {
        var icon = place.GetBelow<RewardIcon>(alsoInactive: true)!;
        icon.Show(prize.Reward);
        icon.Object.Active = true;
    }
}
