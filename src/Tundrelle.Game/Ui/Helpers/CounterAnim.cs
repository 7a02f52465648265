using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Sets the trigger "readyToBlast" on the object's state machine every few seconds.</summary>
public sealed class CounterAnim : Decoration
{
    protected override void OnFirstFrame()
    {
        if (Get<StateMachine>() is { } machine)
            Start(Announce(machine));
    }

    private IEnumerator<Wait> Announce(StateMachine machine)
    {
        yield return Wait.Seconds(World.Looks.Range(4, 8));
        while (true)
        {
            machine.SetTrigger("readyToBlast");
            yield return Wait.Seconds(World.Looks.Range(7, 11));
        }
    }
}
