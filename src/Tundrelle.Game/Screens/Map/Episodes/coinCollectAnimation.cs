using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>The box of a completed episode: it flies in from the map's chest, opens, and pays when the player claims it.</summary>
public sealed class coinCollectAnimation : Popup, INavigationController, IWindowClosed
{
    private const float FlightSeconds = 0.5f;
    private const float ClaimDelay = 0.5f;
    private const float RewardInterval = 0.18f;

    /// <summary>Low enough for the rewards to stay below the title.</summary>
    private const float RewardArch = 50;

    /// <summary>The size of the map's chest against the one in this window.</summary>
    private const float MapChestScale = 0.35f;

    /// <summary>The episode whose box this is.</summary>
    public int RewardToShow { get; set; } = 1;

    /// <summary>Once the box is claimed, the unlock popup of the next episode follows.</summary>
    public bool CallUnlockEpisode { get; set; }

    /// <summary>The claim was pressed. Until then the window cannot be closed.</summary>
    public bool ClaimClicked { get; private set; }

    public Label title { get; set; } = null!;

    public Label episodeName { get; set; } = null!;

    /// <summary>The chest; its clips rattle and open it.</summary>
    public StateMachine rewardAnimations { get; set; } = null!;

    /// <summary>The light and the confetti of the open chest. The rewards start from its place.</summary>
    public SceneObject burst { get; set; } = null!;

    public SceneObject shine { get; set; } = null!;

    public EpisodeRewardRow rewards { get; set; } = null!;

    /// <summary>She takes the boosters that are claimed.</summary>
    public SceneObject girl { get; set; } = null!;

    public SceneObject btnClaim { get; set; } = null!;

    public SceneObject btnClose { get; set; } = null!;

    /// <summary>Holds the share button of a special map's box.</summary>
    public SceneObject share { get; set; } = null!;

    /// <summary>The rewards of a special map's box, which are paid before it opens; null for a regular episode's.</summary>
    public IReadOnlyList<RewardDetails>? PaidRewards { get; private set; }

    private SceneObject? MapChest
        => PaidRewards is null ? EpisodeScreen.instance?.scroll.ChestOf(RewardToShow) : EpisodeScreenManager.instance?.SpecialMap?.chest.Object;

    /// <summary>Shows the box of the special map; it has no claim button.</summary>
    public static void OpenPaid(IReadOnlyList<RewardDetails> rewards) => Open("coinCollectAnimation")!.Get<coinCollectAnimation>()!.PaidRewards = rewards;

    public static void Open(int episode, bool callUnlockEpisode)
    {
        var box = Open("coinCollectAnimation")!.Get<coinCollectAnimation>()!;
        (box.RewardToShow, box.CallUnlockEpisode) = (episode, callUnlockEpisode);
    }

    public bool OnBackButton() => ClaimClicked;

    public void OnWindowClosed()
    {
        if (PaidRewards is null)
            MapChest?.Get<EpisodeChest>()!.Refresh();
        else
            EpisodeScreenManager.instance?.SpecialMap?.RefreshChest();
        if (CallUnlockEpisode && EpisodeChest.StateOf(RewardToShow) == ChestState.Claimed)
            EpisodeUnlock.Open(RewardToShow + 1);
    }

    [Bound]
    public void OnClaimClick()
    {
        // The flights outlast the window. Until it has paid, the map offers the box again.
        if (InputController.canInput && UserProfile.instance?.isInternetAvailable() == true)
            ClaimFlights.Start(rewards.Object, girl);
        Answer(ClaimClickReward, ClaimDelay);
    }

    [Bound]
    public void OnCloseClick() => Answer(Close);

    protected override void OnEnable()
    {
        InputController.instance.DisableInput();
        Object.PlaySound("coinCollectAnimation.bgSound");
    }

    protected override void OnFirstFrame()
    {
        title.setTextWithID(PaidRewards is null ? "txt_episodeComplete" : "txt_themeTreasure", new TextFormation("###", RewardToShow));
        episodeName.Text = PaidRewards is null ? EpisodeNames.Of(RewardToShow) : EpisodeScreenManager.OpenEpisode?.Title ?? "";
        Start(StartRewardAnimation());
    }

    private IEnumerator<Wait> StartRewardAnimation()
    {
        try
        {
            yield return Wait.Seconds(0.5f);
            FlyIn();
            yield return Wait.Seconds(0.7f);
            rewardAnimations.Play("Shake");
            Object.PlaySound("shakeSound");
            yield return Wait.Seconds(0.9f);
            rewardAnimations.Play("Open");
            yield return Wait.Seconds(GiftBox.BurstSeconds);
            Object.PlaySound("rewardSound");
            shine.Active = burst.Active = true;
            foreach (var (index, icon) in rewards.Show(PaidRewards ?? EpisodeRewards.Of(RewardToShow)).Index())
                icon.Object.SpringFrom(burst.Position, 0.7f, index * RewardInterval, RewardArch);
            yield return Wait.Seconds(1.05f);
            ClaimClicked = share.Active = PaidRewards is not null;
            (ClaimClicked ? btnClose : btnClaim).Active = true;
            yield return Wait.Seconds(0.5f);
        }
        finally
        {
            InputController.instance.EnableInput();
        }
    }

    private void FlyIn()
    {
        var chest = rewardAnimations.Object;
        var place = chest.LocalPosition;
        chest.Active = true;
        chest.LocalScale = new Vector3(MapChestScale);
        if (MapChest is { IsActiveInScene: true } origin)
            chest.Position = origin.Position with { Z = chest.Position.Z };
        chest.MoveLocalTo(place, FlightSeconds).Ease(Ease.InOutSine);
        chest.ScaleTo(1, FlightSeconds).Ease(Ease.OutBack);
        Later(0.2f, () => Object.PlaySound("bagZoom"));
    }

    /// <summary>Pays the box and closes the window. Offline nothing is paid, stored or celebrated, and the map's chest offers the box again.</summary>
    private void ClaimClickReward()
    {
        ClaimClicked = true;
        if (UserProfile.instance is { } profile && profile.isInternetAvailable())
        {
            profile.GrantOnce(UserProfile.EpisodeRewardKey(RewardToShow), EpisodeRewards.Of(RewardToShow), RewardSource.Bonus);
            Close();
            return;
        }
        btnClose.Active = true;
        Open("CommonPopup_episodeclaim");
    }
}
