using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud.Powers;

/// <summary>Stands on a lesson's overlay: keeps the power bar and the settings button out of view while the overlay shows.</summary>
public sealed class PowerHide : Component
{
    private const float InputDelay = 1;

    protected override void OnEnable()
    {
        LevelScreenEvents.Current.OnHelpShown();
        GamePlayUI.instance.HideControls();
        InputController.instance.isHelpOn = true;
        Later(InputDelay, InputController.instance.EnableInput);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        if (UserProfile.CurrentRunningSpecialTheme.Length == 0)
            GamePlayUI.instance.ShowControls();
        InputController.instance.isHelpOn = false;
        MatchIndicator.instance?.StartHint();
        if (GamePlay.instance is { IsRunning: true } board)
            board.callPlaceboostPower();
        LevelScreenEvents.Current.OnHelpClosed();
    }
}
