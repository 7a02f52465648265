using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Social.Connect;

/// <summary>A banner that names the reward of a sign-in and hides itself. It grants nothing, and no sign-in shows it at present.</summary>
public sealed class GoogleLoginSuccessful : Component
{
    private const int UsualReward = 10;

    public int RewardValue { get; set; } = UsualReward;

    public Label titleText { get; set; } = null!;

    protected override void OnEnable() => Start(ShowRewardPopup());

    private IEnumerator<Wait> ShowRewardPopup()
    {
        var content = Object.Find("MainContent")!;
        titleText.setTextWithID("txt_googleReward", new TextFormation("###", RewardValue));
        yield return Wait.Seconds(1);
        content.RestartTween("Down");
        yield return Wait.Seconds(5);
        content.RestartTween("Up");
        yield return Wait.Seconds(1);
        RewardValue = UsualReward;
        Object.Active = false;
    }
}
