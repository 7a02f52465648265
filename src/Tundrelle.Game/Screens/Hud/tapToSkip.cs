using Tundrelle.Game.Board;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>Lies over the show at the end of a won level and ends it at the first tap, although the gate is shut.</summary>
public sealed class tapToSkip : Component
{
    public void tapProcess()
    {
        StackManager.instance.OnBackButtonPressed(true);
        GamePlay.instance?.Outcome.skipedLevelCompleteProcess = true;
    }

    protected override void OnEnable() => World.Input.Down += Answer;

    protected override void OnDisable() => World.Input.Down -= Answer;

    private void Answer(Vector2 _) => tapProcess();
}
