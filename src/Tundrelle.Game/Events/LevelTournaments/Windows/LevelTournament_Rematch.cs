using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.LevelTournaments.Windows;

/// <summary>Shows the wait for the repeat and offers a video that ends it. It closes when the wait is over.</summary>
public sealed class LevelTournament_Rematch : RewardsWindow
{
    public Label txtReward { get; set; } = null!;

    public SceneObject BtnOk { get; set; } = null!;

    public SceneObject BtnClose { get; set; } = null!;

    public SceneObject btnWatchVideo { get; set; } = null!;

    [Bound]
    public void OnWatchVideoBtnPressed() => Answer(OnWatchVideoClicked);

    protected override void OnFirstFrame()
    {
        ShowRewards(Rewards.OrderBy(static reward => reward.Id == GameRewardType.InfiniteLife));
        CloseWhen(static () => TournamentManager.TimeToRepeat == TimeSpan.Zero);
        bool hasVideo = RewardedVideo.IsAvailable(AdPlacement.ReMatchEvent) && UserProfile.instance?.isInternetAvailable() == true;
        txtReward.setTextWithID(hasVideo ? "txtOr" : "txtCollectRewards");
        btnWatchVideo.Active = BtnClose.Active = hasVideo;
        BtnOk.Active = !hasVideo;
    }

    private void OnWatchVideoClicked()
    {
        if (!RequireInternet())
            return;
        btnWatchVideo.Active = false;
        RewardedVideo.Show(this, AdPlacement.ReMatchEvent, Manager.SkipRepeatWait);
    }
}
