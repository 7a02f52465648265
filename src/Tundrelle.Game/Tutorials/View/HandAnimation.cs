using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>The lesson's hand. It taps on one object, or drags from one to another, over and over.</summary>
public sealed class HandAnimation : Component, IEveryTick
{
    /// <summary>Seconds after the start of a slide at which the finger arrives, lifts, returns, is back and presses again.</summary>
    private const float Arrives = 0.5f, Lifts = 0.6f, Returns = 1.1f, IsBack = 1.4f, PressesAgain = 1.9f;

    private const float TapSeconds = 0.9f;
    private const float PressSeconds = 0.18f;
    private const float PressedScale = 0.82f;

    private IReadOnlyList<SceneObject> _targets = [];
    private double _since;
    private float _slidesAfter;

    public SceneObject? Glove { get => field.Live(); set; }

    /// <summary>Spreads under the fingertip at each press.</summary>
    public SceneObject? Ripple { get => field.Live(); set; }

    /// <summary>Follows the objects, so a change of the window needs no call.</summary>
    /// <param name="slidesAfter">How many seconds the finger presses before it drags.</param>
    /// <param name="fromAbove">For a target at the window's bottom edge.</param>
    public void Point(IReadOnlyList<SceneObject> targets, float slidesAfter, bool fromAbove = false)
    {
        Object.LocalScale = new(1, fromAbove ? -1 : 1, 1);
        (_targets, _since, _slidesAfter) = (targets, World.Time, slidesAfter);
        Object.Active = targets.Count > 0;
        Tick();
    }

    public void Tick()
    {
        if (_targets is not [{ IsDestroyed: false } first, ..])
            return;
        bool drags = _targets.Count > 1;
        float time = (float)((World.Time - _since) % (drags ? _slidesAfter + PressesAgain : TapSeconds));
        float slide = time - _slidesAfter;
        float way = Ramp(slide, 0, Arrives) - Ramp(slide, Returns, IsBack);
        float lifts = drags ? _slidesAfter + Lifts : 2 * PressSeconds;
        float pressed = Ramp(time, 0, PressSeconds) - Ramp(time, lifts, lifts + PressSeconds);
        float spread = Ramp(time, PressSeconds, PressSeconds + 0.55f);
        Object.Position = Vector3.Lerp(first.Position, _targets[^1].Position, way) with { Z = Object.Depth };
        Glove!.LocalScale = new(float.Lerp(1, PressedScale, pressed));
        Glove.LocalAngle = 10 * pressed;
        Ripple!.LocalScale = new(spread);
        Ripple.Get<Image>()!.Alpha = 1 - spread * spread;
    }

    private static float Ramp(float time, float from, float to)
    {
        float part = Math.Clamp((time - from) / (to - from), 0, 1);
        return part * part * (3 - 2 * part);
    }
}
