using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud.Powers;

/// <summary>Stands on a lesson's overlay: keeps the power bar and the settings button out of view while the overlay shows.</summary>
public sealed class PowerHide : Component
{
    protected override void OnEnable()
    {
        LevelScreenEvents.Current.OnHelpShown();
        GamePlayUI.instance.HideControls();
        InputController.instance.HoldBackKey(this, true);
    }

    protected override void OnDisable()
    {
        InputController.instance.HoldBackKey(this, false);
        if (GamePlay.instance is not { IsRunning: true, Outcome.IsDecided: false } board)
            return;
        if (NowPlaying.IsRegular)
            GamePlayUI.instance.ShowControls();
        MatchIndicator.instance?.StartHint();
        board.callPlaceboostPower();
        LevelScreenEvents.Current.OnHelpClosed();
    }
}
