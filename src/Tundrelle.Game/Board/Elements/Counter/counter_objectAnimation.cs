using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.Elements.Counter;

/// <summary>Makes a counter blink now and then.</summary>
public sealed class counter_objectAnimation : Component
{
    /// <summary>The idle state of all counters; it leads to the blink.</summary>
    public const string Idle = "counter_blue_idle";

    private const int RoundsPerBlink = 9;

    /// <summary>Called at the end of the idle clip, which usually begins again.</summary>
    [Bound]
    public void StartEyeBlinkAnimation()
    {
        if (Get<StateMachine>() is { Current.Name: Idle } currentAnim && World.Looks.Range(0, RoundsPerBlink) > 0)
            currentAnim.Play(Idle);
    }
}
