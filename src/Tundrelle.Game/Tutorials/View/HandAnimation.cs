using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>The lesson's hand. It taps on one object, or drags from one to another, over and over.</summary>
public sealed class HandAnimation : Component, IEveryTick
{
    /// <summary>Seconds into a drag at which the finger slides, arrives, lifts, returns and is back.</summary>
    private const float Slides = 0.2f, Arrives = 0.7f, Lifts = 0.8f, Returns = 1.3f, IsBack = 1.6f;

    private const float DragSeconds = 2.1f;
    private const float TapSeconds = 0.9f;
    private const float PressSeconds = 0.18f;
    private const float PressedScale = 0.82f;

    private IReadOnlyList<SceneObject> _targets = [];
    private double _since;

    public SceneObject? Glove { get => field.Live(); set; }

    /// <summary>Spreads under the fingertip at each press.</summary>
    public SceneObject? Ripple { get => field.Live(); set; }

    /// <summary>Follows the objects, so a change of the window needs no call.</summary>
    /// <param name="fromAbove">For a target at the window's bottom edge.</param>
    public void Point(IReadOnlyList<SceneObject> targets, bool fromAbove = false)
    {
        Object.LocalScale = new(1, fromAbove ? -1 : 1, 1);
        (_targets, _since) = (targets, World.Time);
        Object.Active = targets.Count > 0;
        Tick();
    }

    public void Tick()
    {
        if (_targets is not [{ IsDestroyed: false } first, ..])
            return;
        bool drags = _targets.Count > 1;
        float time = (float)((World.Time - _since) % (drags ? DragSeconds : TapSeconds));
        float way = Ramp(time, Slides, Arrives) - Ramp(time, Returns, IsBack);
        float lifts = drags ? Lifts : 2 * PressSeconds;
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
