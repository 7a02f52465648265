using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Board.Input;

public class PlayersTurnTests
{
    [Fact]
    public void It_names_all_that_keeps_the_player_from_acting()
    {
        _ = new LevelScreen(level: 1);
        Assert.Equal((Hindrance.None, true), (PlayersTurn.Hindrances, PlayersTurn.IsNow));

        InputController.instance.DisableInput();
        InputController.instance.DisableAllowTouch();
        StackManager.instance.SpawnUIScreen("QuitConfirm-Level");
        PlayState.SetHelp(this, true);
        Assert.Equal(Hindrance.InputGate | Hindrance.Delivery | Hindrance.Window | Hindrance.Pause | Hindrance.Help, PlayersTurn.Hindrances);
        Assert.False(PlayersTurn.IsNowDespite(Hindrance.Help));

        InputController.instance.EnableInput();
        InputController.instance.EnableAllowTouch();
        StackManager.instance.PopScreeen()!.DestroyNow();
        Assert.True(PlayersTurn.IsNowDespite(Hindrance.Help));

        PlayState.SetHelp(this, false);
        LevelScreen.Hud.SettingsPanel!.ActivateSettingsPanel();
        LevelScreen.Board.Outcome.gameOver = true;
        InputController.instance.EnableInput();
        Assert.Equal(Hindrance.Pause | Hindrance.Ending, PlayersTurn.Hindrances);
        Assert.Equal([LevelScreen.Hud.SettingsPanel], PlayState.PausedBy);
    }
}
