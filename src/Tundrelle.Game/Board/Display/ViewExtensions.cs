using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Board.Display;

/// <summary>What the views of pieces and covers have in common.</summary>
internal static class ViewExtensions
{
    /// <summary>Sets a trigger of the view's state machine.</summary>
    public static void Animate(this SceneObject view, string trigger) => view.Get<StateMachine>()!.SetTrigger(trigger);

    /// <summary>Writes a count on a plate whose child "main" is the label, and hides the plate at 0.</summary>
    public static void ShowCount(this SceneObject plate, int count)
    {
        plate.Active = count > 0;
        plate.Find<Label>("main")!.Text = $"{count}";
    }

    /// <summary>Starts a looping state at a random point, so that neighbours do not move in step.</summary>
    public static SceneObject Idling(this SceneObject view, string state = "idle")
    {
        view.Get<StateMachine>()!.Play(state, view.World.Looks.Fraction());
        return view;
    }
}
