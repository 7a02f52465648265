using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>The gift button that takes the combo's place once the session's combos are used up. Each video gives a random power of the bar.</summary>
public sealed class GiftVideoOffer : LevelOffer
{
    private const float OfferDelay = 0.5f;

    public SceneObject Button { get; set; } = null!;

    [Bound]
    public void WatchVideoGiftButtonClick()
    {
        if (VideoPowers.OnBar is not [_, ..] powers)
            return;
        AnswerWithVideo(() =>
        {
            // Not drawn from the rules' chance, so that a gift does not change the board.
            int powerId = World.Inbox.Chance.Pick(powers).Id;
            VideoPowers.Grant(powerId);
            StackManager.instance.SpawnUIScreen(GamePlayVideoRewardPopup.WindowName)!.Get<GamePlayVideoRewardPopup>()!.RewardedPowerID = powerId;
        });
    }

    protected override void OnEnable()
    {
        LevelScreenEvents.Current.HelpClosed += EnableGiftVideoButton;
        Button.Active = false;
        EnableGiftVideoButton();
    }

    protected override void OnDisable()
    {
        LevelScreenEvents.Current.HelpClosed -= EnableGiftVideoButton;
        CancelCalls();
    }

    private void EnableGiftVideoButton() => Later(OfferDelay, () => Button.Active |=
        UserProfile.instance?.PowerComboPerSessionCount > FirebaseController.remoteConfig.power_combo_per_session
        && VideoPowers.OnBar.Count > 0 && RewardedVideo.IsAvailable(AdPlacement.GamePlayMoves));
}
