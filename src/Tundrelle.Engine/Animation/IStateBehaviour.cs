namespace Tundrelle.Engine.Animation;

/// <summary>For components that act when the state machine on their object changes its state.</summary>
public interface IStateBehaviour
{
    void StateEntered(StateMachine machine, MachineState state);

    void StateLeft(StateMachine machine, MachineState state) { }
}
