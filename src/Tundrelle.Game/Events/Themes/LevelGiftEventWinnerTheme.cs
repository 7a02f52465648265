using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Themes;

/// <summary>Opens the theme's gift. It is granted as the popup opens.</summary>
public sealed class LevelGiftEventWinnerTheme : Popup
{
    private const float RattleDelay = 0.6f;
    private const float RattleSeconds = 1.6f;

    public GiftStage stage { get; set; } = null!;

    public Hostess hostess { get; set; } = null!;

    /// <summary>Appears when the rewards have landed.</summary>
    public SceneObject btnClaim { get; set; } = null!;

    [Bound]
    public void OnOkPressed() => Answer(() =>
    {
        ClaimFlights.Start(stage.row!);
        Close();
    });

    protected override void OnFirstFrame()
    {
        UserProfile.instance?.GrantOnce(ThemeGift.ClaimKey, ThemeGift.themeRewards);
        FirebaseController.analytics.SetUserProperty(UserProperty.EventPlayers, UserPropertyType.Gift);
        FirebaseController.analytics.LogScreenName(ScreenName.gift_tournament_rewards);
        stage.Show(ThemeGift.Look);
        Later(RattleDelay, () =>
        {
            stage.box!.Shake();
            Object.PlaySound("BoxVibrateSound");
        });
        Start(RewardAnim());
    }

    private IEnumerator<Wait> RewardAnim()
    {
        yield return Wait.Seconds(RattleDelay + RattleSeconds);
        hostess.Cheer();
        yield return Start(stage.Open(ThemeGift.themeRewards));
        btnClaim.Active = true;
    }
}
