using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>
/// Draws and shows a free booster over a booster screen, and starts the level however it is closed. No flow opens it: the booster
/// screen draws its own.
/// </summary>
public sealed class BoostVideoReward : Popup, IWindowClosed
{
    private const float OkDelay = 0.15f;

    private BoosterPanel? _boosters;
    private bool _isBossLevel;

    public RewardIcon Icon { get; set; } = null!;

    public Label txtDesc { get; set; } = null!;

    /// <summary>Call it before the popup's first frame.</summary>
    [Dormant("no flow opens the popup")]
    public void SetVariables(SceneObject boostScreen, bool isBoss) => (_boosters, _isBossLevel) = (boostScreen.GetBelow<BoosterPanel>(), isBoss);

    [Bound]
    public void OnOkButtonPressed() => Answer(Close, OkDelay);

    public void OnWindowClosed() => _boosters.Live()?.StartGameWithDelay();

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.boost_freepower);
        int id = _boosters?.SetPowers(_isBossLevel) ?? Booster.GetRewardedPowerId(_isBossLevel, World.Looks);
        string name = LocaleManager.instance.GetTextFromID(id switch
        {
            PowerId.Rainbow => "txt_pwrPurchseTitle8",
            PowerId.FreezeBlast => "txt_pwrPurchseTitle6",
            _ => "txt_pwrPurchseTitle5",
        });
        Icon.Show(new((GameRewardType)id, 1));
        txtDesc.setTextWithID("txtWatchVideo2", new TextFormation("###", name));
        Object.PlaySound("rewardSound");
    }
}
