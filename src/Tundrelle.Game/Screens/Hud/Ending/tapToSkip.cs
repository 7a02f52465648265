using Tundrelle.Game.Board;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>An overlay that skips the closing sequence at the first tap. It reads the pointer directly because the input gate is closed.</summary>
public sealed class tapToSkip : Component
{
    public void tapProcess()
    {
        StackManager.instance.OnBackButtonPressed(true);
        GamePlay.instance?.Outcome.skipedLevelCompleteProcess = true;
    }

    protected override void OnEnable() => World.Input.Down += Answer;

    protected override void OnDisable() => World.Input.Down -= Answer;

    /// <summary>A tap on a message that has opened over it belongs to that message.</summary>
    private void Answer(Vector2 _)
    {
        if (StackManager.instance.PeekScreen() == Object)
            tapProcess();
    }
}
