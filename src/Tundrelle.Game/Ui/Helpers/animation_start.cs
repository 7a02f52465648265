using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Starts its object's state machine after a delay, and makes its image transparent while the object is disabled.</summary>
[Dormant("no template has it")]
public sealed class animation_start : Component
{
    public float DelayTime { get; set; }

    protected override void OnEnable()
    {
        CancelCalls(nameof(AnimatorStart));
        Later(DelayTime, AnimatorStart);
    }

    protected override void OnDisable()
    {
        Get<StateMachine>()?.Enabled = false;
        Get<Image>()?.Color = Tint.Clear;
    }

    private void AnimatorStart() => Get<StateMachine>()?.Enabled = true;
}
