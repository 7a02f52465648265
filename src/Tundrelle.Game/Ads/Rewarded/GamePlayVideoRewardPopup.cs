using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>Shows the reward of the level's gift video. However it is closed, the reward then flies to the HUD.</summary>
public sealed class GamePlayVideoRewardPopup : Popup, IWindowClosed, IPausesLevel
{
    public const string WindowName = "GamePlayVideoRewardPopup";

    /// <summary>The id that stands for extra moves.</summary>
    public const int Moves = -1;

    private const float ClaimDelay = 0.5f;

    public RewardIcon Icon { get; set; } = null!;

    public Label txtFreePower { get; set; } = null!;

    public Label txtPowerText { get; set; } = null!;

    /// <summary>A power that has been granted, or <see cref="Moves"/>. Set it before the popup's first frame.</summary>
    public int RewardedPowerID { get; set; } = Moves;

    private static int MovesToAdd => FirebaseController.remoteConfig.video_gameplay_moves_to_add;

    [Bound]
    public void OnClaimPressed() => Answer(Close, ClaimDelay);

    public void OnWindowClosed()
    {
        if (RewardedPowerID == Moves)
            GamePlayUI.instance.IncreaseMoves(MovesToAdd);
        else
            VideoPowers.ClaimVideoGift(RewardedPowerID);
    }

    protected override void OnFirstFrame()
    {
        Object.PlaySound("rewardSound");
        if (RewardedPowerID == Moves)
        {
            Icon.Show(new(GameRewardType.OneMove, 1));
            Icon.amount!.setTextWithID("txt_rewardAmount", new TextFormation("###", $"+{MovesToAdd}"));
            txtFreePower.setTextWithID("txtYouGotMoves");
            txtPowerText.setTextWithID("txtMovesCount", new TextFormation("###", MovesToAdd));
            return;
        }
        Icon.Show(new(VideoPowers.KindOf(RewardedPowerID), 1));
        txtFreePower.setTextWithID("txtYouGotPower");
        txtPowerText.setTextWithID(RewardedPowerID switch
        {
            PowerId.Hammer => "txt_pwrPurchseTitle1_TB",
            PowerId.FillTray => "txt_pwrPurchseTitle4_TB",
            PowerId.Bomb => "txt_pwrPurchseTitle6_TB",
            PowerId.CookieBreaker => "txt_pwrPurchseTitle11_TB",
            _ => "txt_pwrPurchseTitle_TB",
        }, new TextFormation("###", 1));
    }
}
