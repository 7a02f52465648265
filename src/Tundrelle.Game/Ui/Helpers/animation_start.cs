using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Starts the state machine of its object late, and makes its image clear while it is hidden.</summary>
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
