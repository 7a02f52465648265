using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>An offer of a video in the HUD. It sits on the level screen, so it starts anew with each level.</summary>
public abstract class LevelOffer : Component
{
    protected void AnswerWithVideo(Action completed)
    {
        if (PlayersTurn.IsNow)
            GameUIController.instance.AnswerTap(this, () => RewardedVideo.ShowOrExplain(this, AdPlacement.GamePlayMoves, completed), delay: 0);
    }
}
