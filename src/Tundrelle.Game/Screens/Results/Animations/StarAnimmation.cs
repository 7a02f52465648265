using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Screens.Results.Animations;

/// <summary>Lets the animation of one star start that of the next. The name of its object tells which star it is.</summary>
[Dormant("the result screen's clip lets the stars appear")]
public sealed class StarAnimmation : Component, IStateBehaviour
{
    public void StateEntered(StateMachine machine, MachineState state)
    {
        if (Object.Name is "Star_Animation_Root1" or "Star_Animation1")
            machine.SetFlag("Star2", true);
        else if (Object.Name is "Star_Animation_Root2" or "Star_Animation2")
            machine.SetFlag("Star3", true);
    }
}
