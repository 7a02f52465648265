using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>An offer of a video in the HUD. It sits on the level screen, so it starts anew with each level.</summary>
public abstract class LevelOffer : Component
{
    /// <summary>The level is undecided and waits for the player.</summary>
    protected static bool IsPlayersTurn => InputController.canInput && DataBaseManager.allowTouch && !PlayState.isGamePaused
        && !PlayState.isPowerInUse && GamePlay.instance?.Outcome.IsDecided == false;

    protected void AnswerWithVideo(Action completed)
    {
        if (IsPlayersTurn)
            GameUIController.instance.AnswerTap(this, () => RewardedVideo.ShowOrExplain(this, AdPlacement.GamePlayMoves, completed), delay: 0);
    }
}
