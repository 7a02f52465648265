using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Tweens;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>Celebrates a new crown and shows the powers that it brings.</summary>
public sealed class Trophy_Reward : Popup
{
    public const string WindowName = "Trophy_Reward";

    private const float Beat = 0.6f;

    public Label textRewad { get; set; } = null!;

    /// <summary>The crown with its rays; hidden at first.</summary>
    public SceneObject Crown_pop { get; set; } = null!;

    /// <summary>The row of the powers.</summary>
    public SceneObject powers { get; set; } = null!;

    [Bound]
    public void OnOKButtonPressed() => Answer(Close, 0);

    protected override void OnFirstFrame()
    {
        var trophies = TrophyTournamentManager.instance;
        textRewad.setTextWithID(trophies.GetCurrentTrophyNO(isUpdated: false) switch
        {
            3 => "txt_CR_GoldReward",
            2 => "txt_CR_SilverReward",
            _ => "txt_CR_BonzeReward",
        });
        var icons = RewardIcon.Fill(powers, trophies.RewardsOf(trophies.GetCurrentTrophyNO(isUpdated: true)));
        foreach (var icon in icons)
            icon.Object.LocalScale = Vector3.Zero;
        Start(StartAnimation(icons));
    }

    private IEnumerator<Wait> StartAnimation(List<RewardIcon> icons)
    {
        yield return Wait.Seconds(0.5f);
        Crown_pop.Active = true;
        Object.PlaySound("Trophy_appear_1");
        yield return Wait.Seconds(Beat);
        Object.PlaySound("Trophy_Open_And_Power_Display");
        foreach (var (index, icon) in icons.Index())
            icon.Object.ScaleTo(1, 0.35f).Ease(Ease.OutBack).After(index * 0.1f);
        yield return Wait.Seconds(Beat);
        Object.PlaySound("mouth_watering_Crowd_Cheer_Yay");
    }
}
