/*
 * Computes where a tweened value is at a given moment. Straight and path motions follow the eased
 * progress; punch and shake follow the elapsed share, ignore the end value and finish at the
 * start. Begin must run before At on a path, because it stores the starting point. Path and shake
 * objects hold the state of one run, while the straight motion has none and is shared.
 */
using System.Numerics;

namespace Tundrelle.Engine.Tweens;

/// <summary>How a tween gets from start to end: in a line, along a curve, or as a punch or shake that returns to the start.</summary>
internal abstract class Motion
{
    public static Motion Straight { get; } = new StraightMotion();

    /// <summary>It moves around its start and ends there.</summary>
    public virtual bool Returns => false;

    public virtual void Begin(Vector4 start, Vector4 end) { }

    public virtual float Length(Vector4 start, Vector4 end) => Vector4.Distance(start, end);

    /// <param name="eased">The progress after easing.</param>
    /// <param name="part">The elapsed share of the time.</param>
    public abstract Vector4 At(Vector4 start, Vector4 end, float eased, float part);

    private sealed class StraightMotion : Motion
    {
        public override Vector4 At(Vector4 start, Vector4 end, float eased, float part) => start + (end - start) * eased;
    }
}

/// <summary>A smooth curve from the start through several points.</summary>
internal sealed class PathMotion(Vector3[] points) : Motion
{
    /// <summary>
    /// Slot 0 is reserved for the start, which Begin fills in; the given points follow it.
    /// </summary>
    private readonly Vector3[] _all = [default, .. points];

    public override void Begin(Vector4 start, Vector4 end) => _all[0] = start.AsVector3();

    /// <summary>
    /// Adds up the straight distances between the points, so the result is never longer than the
    /// curve itself. It uses the start passed in and does not depend on Begin.
    /// </summary>
    public override float Length(Vector4 start, Vector4 end)
    {
        float length = 0;
        var from = start.AsVector3();
        foreach (var point in points)
        {
            length += Vector3.Distance(from, point);
            from = point;
        }
        return length;
    }

    public override Vector4 At(Vector4 start, Vector4 end, float eased, float part)
    {
        int legs = _all.Length - 1;
        // Every leg gets an equal share of the progress, whatever its length: with 3 points, 0.5
        // gives 1.5, the middle of the second leg. Clamping stops overshooting curves at the ends.
        // At least one point is required.
        float way = Math.Clamp(eased, 0, 1) * legs;
        // At full progress this stays on the last leg with t = 1 instead of reading past the
        // array.
        int leg = Math.Min((int)way, legs - 1);
        float t = way - leg;
        var a = _all[leg];
        var b = _all[leg + 1];
        // The first and last legs lack a neighbour, so one is mirrored from the leg itself. A path
        // with one point thereby becomes a straight line.
        var before = leg > 0 ? _all[leg - 1] : a + (a - b);
        var behind = leg + 2 <= legs ? _all[leg + 2] : b + (b - a);
        // A Catmull-Rom curve: it passes through a at t = 0 and b at t = 1, and adjoining legs
        // share their slope, so there are no corners.
        var point = 0.5f * (2 * a + (b - before) * t
            + (2 * before - 5 * a + 4 * b - behind) * (t * t)
            + (3 * a - before - 3 * b + behind) * (t * t * t));
        return new Vector4(point, 0);
    }
}

/// <summary>Springs out by an amount and swings back to rest.</summary>
internal sealed class PunchMotion(Vector3 amount, int vibrations, float elasticity) : Motion
{
    public override bool Returns => true;

    public override Vector4 At(Vector4 start, Vector4 end, float eased, float part)
    {
        if (part >= 1)
            return start;
        // Each vibration is half a sine wave, so odd ones go along the amount and even ones
        // against it. Elasticity scales only the latter; 0 removes them. With one vibration, half
        // the time gives 0.25 of the amount.
        float swing = MathF.Sin(part * MathF.PI * Math.Max(1, vibrations));
        float strength = (1 - part) * (1 - part) * (swing < 0 ? elasticity : 1);
        return start + new Vector4(amount * (swing * strength), 0);
    }
}

/// <summary>Shakes around a value.</summary>
internal sealed class ShakeMotion(Chance chance, Vector3 strength, int vibrations, float randomness, bool fadesOut) : Motion
{
    /// <summary>
    /// Starts before beat 0, so the first call draws a target and the shake sets out from rest.
    /// </summary>
    private int _beat = -1;
    private Vector3 _from;
    private Vector3 _to;

    public override bool Returns => true;

    public override Vector4 At(Vector4 start, Vector4 end, float eased, float part)
    {
        if (part >= 1)
            return start;
        float beats = part * Math.Max(1, vibrations);
        // Steps through beats that a slow frame skipped too, so the sign keeps alternating and
        // _from is the target of the beat just before.
        while (_beat < (int)beats)
        {
            _beat++;
            _from = _to;
            float sign = _beat % 2 == 0 ? 1 : -1;
            // At 0 each beat swings by the full strength to alternate sides; from 90 upwards the
            // draw alone can also turn the direction round.
            float loose = Math.Clamp(randomness / 90, 0, 1);
            _to = strength * sign * new Vector3(Beat(loose), Beat(loose), Beat(loose));
        }
        float fade = fadesOut ? 1 - part : 1;
        return start + new Vector4(Vector3.Lerp(_from, _to, beats - (int)beats) * fade, 0);
    }

    private float Beat(float loose) => 1 - chance.Fraction() * 2 * loose;
}
