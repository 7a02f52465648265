using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>The offer after a loss: play on for coins or a video, spin the wheel, look at the board, or give up.</summary>
public sealed class RescueScreen : RescueOffer
{
    private const float ActionDelay = 0.5f;

    private const float MinimizePause = 1;

    /// <summary>Seconds that the input gate stays closed after an answer: longer than the popup takes to go.</summary>
    private const float AnswerPause = 2;

    private List<SceneObject> _badges = [];

    /// <summary>Shown while the player has no life for another try.</summary>
    public SceneObject? LifeButton { get; set; }

    /// <summary>Its children are the places for the badges of what the player loses with the level.</summary>
    public SceneObject? ScrollContent { get; set; }

    [Bound]
    public void OnPlayOnButtonPress() => Answer(CheckForCoinValue, 0);

    [Bound]
    public void OnSpinButtonPress() => Answer(() =>
    {
        Leave();
        Hud.OpenSpinScreen();
    }, 0);

    [Bound]
    public void OnSpinHelpButtonClick() => Answer(static () => Open("Spin_Help"), 0);

    [Bound]
    public void OnLifeButtonPress() => Answer(static () => LifeScreen.Open(openBoostScreen: false));

    [Bound]
    public void OnMinimizeButtonPress() => Answer(() =>
    {
        Leave();
        Open("RescueMinimize");
    }, ActionDelay, MinimizePause);

    [Bound]
    public void OnCloseButtonPress() => Answer(() => Start(OnCloseOnFail()), 0);

    protected override void OnEnable()
    {
        base.OnEnable();
        _badges = Stake.ShowBadges(ScrollContent?.Children ?? []);
        ShowLifeButton(LifeController.instance.livesCount, false);
        LifeController.OnLifeCountUpdatedEvent += ShowLifeButton;
    }

    protected override void OnDisable() => LifeController.OnLifeCountUpdatedEvent -= ShowLifeButton;

    protected override void OnVideoStarted() => GameProcess.CountRescue(UserProperty.ACC_RescueVideoP);

    private void ShowLifeButton(int livesCount, bool isFull) => LifeButton?.Active = livesCount == 0;

    private void CheckForCoinValue()
    {
        if (!TryToPay())
            return;
        GameProcess.CountRescue(UserProperty.ACC_RescueCoinP);
        InputController.instance.DisableInputForDelay(AnswerPause);
        Later(ActionDelay, () => RescueComplete(hasWatchedVideo: false));
    }

    /// <summary>The badges go up in smoke one after another before the popup closes.</summary>
    private IEnumerator<Wait> OnCloseOnFail()
    {
        InputController.instance.DisableInput();
        if (_badges.Count > 0)
        {
            yield return Wait.Seconds(0.4f);
            foreach (var badge in _badges)
            {
                badge.RestartTween("LooseEvent", below: true);
                yield return Wait.Seconds(0.2f);
                badge.Parent!.Find("puff")?.Active = true;
                Object.PlaySound("icon_Puff_Sound");
            }
            yield return Wait.Seconds(1);
        }
        Close();
    }
}
