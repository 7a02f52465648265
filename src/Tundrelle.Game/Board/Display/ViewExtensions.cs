using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Board.Display;

/// <summary>For the views of pieces and covers whose template has a state machine.</summary>
internal static class ViewExtensions
{
    /// <summary>Sets a trigger of the view's state machine.</summary>
    public static void Animate(this SceneObject view, string trigger) => view.Get<StateMachine>()!.SetTrigger(trigger);

    /// <summary>Starts a looping state at a random point, so that neighbours do not move in step.</summary>
    public static SceneObject Idling(this SceneObject view, string state = "idle")
    {
        view.Get<StateMachine>()!.Play(state, view.World.Looks.Fraction());
        return view;
    }
}
