using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>Fades a dark backdrop in and out.</summary>
[Dormant("backdrops fade by their own tweens")]
public sealed class FadeAlpha : Component
{
    /// <summary>Seconds between the end of the fade and hiding the backdrop.</summary>
    private const float HideDelay = 0.1f;

    private Tween? _fade;

    public void FadeInAlpha(float time, float AlphaValue)
    {
        CancelCalls();
        Get<Visual>()?.Alpha = 0;
        Fade(AlphaValue, time);
    }

    /// <param name="delay">Seconds that the object stays after the fade.</param>
    /// <param name="Destroytransform">Destroys the object instead of hiding it.</param>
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
