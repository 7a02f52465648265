using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Tweens;

public enum LoopKind
{
    /// <summary>Each loop restarts from the first start value.</summary>
    Restart,

    /// <summary>Alternates direction; each direction counts as one loop.</summary>
    BackAndForth,

    /// <summary>Each loop continues from where the last one ended.</summary>
    Continuing,
}

/// <summary>
/// Animates a value over time. Settings are chained to the call that creates it; the defaults are one second, exponential
/// ease-out, no delay and no loop. The start value is read when the delay is over.
/// </summary>
public sealed partial class Tween
{
    private readonly TweenProperty? _property;
    private readonly Action<Vector4>? _output;
    private readonly Motion _motion;
    private Vector4 _start;
    private Vector4 _end;
    private float _elapsed;
    private int _round;
    private bool _begun;

    internal Tween(SceneObject owner, TweenProperty? property, Action<Vector4>? output, Vector4 target, float seconds, Motion? motion = null)
    {
        Owner = owner;
        _property = property;
        _output = output;
        _end = target;
        _motion = motion ?? Motion.Straight;
        Seconds = seconds;
    }

    /// <summary>The animated object; a value tween ends when its owner is destroyed.</summary>
    public SceneObject Owner { get; }

    public string Name { get; private set; } = "";

    public float Seconds { get; private set; }

    public bool IsAlive { get; private set; } = true;

    /// <summary>Ends the tween where it is, without its end delegate.</summary>
    public void Stop() => IsAlive = false;

    /// <summary>Jumps to the end and runs the end delegate.</summary>
    public void Complete()
    {
        if (!IsAlive)
            return;
        if (!_begun)
            Begin();
        Show(_loopKind == LoopKind.BackAndForth && _loops % 2 == 0 ? 0 : 1);
        End();
    }

    /// <summary>The value to which it returns, if it is a punch or shake of this property under way.</summary>
    internal Vector4? RestOf(SceneObject owner, TweenProperty property)
        => _begun && IsAlive && _motion.Returns && Owner == owner && _property == property ? _start : null;

    internal void Advance(float step)
    {
        _elapsed += step;
        if (_elapsed <= _delay)
            return;
        if (!_begun)
            Begin();
        float gone = _elapsed - _delay;
        while (gone >= Seconds - Tolerance)
        {
            _round++;
            if (_loops >= 0 && _round >= _loops || Seconds <= 0)
            {
                Show(_loopKind == LoopKind.BackAndForth && _round % 2 == 0 ? 0 : 1);
                End();
                return;
            }
            gone -= Seconds;
            _elapsed -= Seconds;
            if (_loopKind == LoopKind.Continuing)
                (_start, _end) = (_end, _end + (_end - _start));
        }
        if (_showsOnlyEnd)
            return;
        float part = Math.Max(0, gone) / Seconds;
        Show(_loopKind == LoopKind.BackAndForth && _round % 2 == 1 ? 1 - part : part);
    }

    /// <summary>Absorbs rounding errors, so that twelve steps of 1/60 s count as 0.2 s.</summary>
    private const float Tolerance = 1e-4f;

    private void Begin()
    {
        if (!_hasStart && _property is not null)
            _start = _motion.Returns ? Owner.World.Tweens.RestOf(Owner, _property) : _property.Read(Owner);
        _begun = true;
        if (_relative)
            _end += _start;
        if (_speed > 0)
            Seconds = _motion.Length(_start, Masked(_end, _start)) / _speed;
        _motion.Begin(_start, _end);
        _onStart?.Invoke();
    }

    private void Show(float part)
    {
        // Nearly all tweens of a level are candies that move evenly along a line: they need neither call.
        float eased = _ease == Tweens.Ease.Linear ? part : Easing.At(_ease, part, _overshoot);
        var value = _motion == Motion.Straight ? _start + (_end - _start) * eased : _motion.At(_start, _end, eased, part);
        _property?.Write(Owner, _axes == Axes.All ? value : Masked(value, _property.Read(Owner)));
        _output?.Invoke(value);
    }

    private void End()
    {
        IsAlive = false;
        _onEnd?.Invoke();
    }

    private Vector4 Masked(Vector4 value, Vector4 others) => new(
        (_axes & Axes.X) != 0 ? value.X : others.X,
        (_axes & Axes.Y) != 0 ? value.Y : others.Y,
        (_axes & Axes.Z) != 0 ? value.Z : others.Z,
        value.W);
}
