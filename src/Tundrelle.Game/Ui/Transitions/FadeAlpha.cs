using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>Lets the dark behind a show come and go.</summary>
public sealed class FadeAlpha : Component
{
    /// <summary>The dark is hidden a little after it has gone.</summary>
    private const float HideDelay = 0.1f;

    private Tween? _fade;

    public void FadeInAlpha(float time, float AlphaValue)
    {
        CancelCalls();
        Get<Visual>()?.Alpha = 0;
        Fade(AlphaValue, time);
    }

    /// <param name="delay">How long the object stays after that.</param>
    /// <param name="Destroytransform">It is destroyed then, and not just hidden.</param>
    public void FadeOutAlpha(float time, float delay, bool Destroytransform)
    {
        Fade(0, time);
        if (Destroytransform)
            Object.Destroy(time + delay);
        else
            Later(time + delay + HideDelay, DeactivateObject);
    }

    protected override void OnDisable() => Get<Visual>()?.Color = Tint.Clear;

    private void Fade(float alpha, float time)
    {
        _fade?.Stop();
        _fade = Object.FadeTo(alpha, time);
    }

    private void DeactivateObject() => Object.Active = false;
}
