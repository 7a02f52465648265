using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Screens.Results.Animations;

/// <summary>Stops the state machine of the stars, whose states are tagged "star1" to "star3", after the last star that was won.</summary>
public sealed class LevelCompleteStarAnimation : Component, IStateBehaviour
{
    private const string StarValue = "StarValue";

    public void StateEntered(StateMachine machine, MachineState state)
    {
        if (state.Tag == $"star{LevelComplete.StarsWon}")
            machine.SetNumber(StarValue, 0);
    }

    public void StateLeft(StateMachine machine, MachineState state)
    {
        if (Get<SoundSource>() is { } source)
            source.PlayOnce(source.Clip);
        if (machine.Number(StarValue) != 0)
            return;
        // The machine is in the middle of a transition.
        Later(0, () => Rest(machine));
    }

    private void Rest(StateMachine machine)
    {
        machine.Enabled = false;
        foreach (var star in Object.Children.Select(static slot => slot.Find("star-active")).OfType<SceneObject>())
            (star.LocalAngles, star.LocalScale) = (Vector3.Zero, Vector3.One);
    }
}
