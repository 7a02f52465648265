using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Tweens;

/// <summary>What an authored tween changes.</summary>
public enum TweenKind
{
    /// <summary>The anchored position of a rectangle, or the local one of any other object.</summary>
    Move,
    Scale,
    Turn,
    Size,
    Fade,
    Color,
    Fill,
}

/// <summary>
/// A tween written in a template. Code plays it by its id, on one object or on everything below it. Each play starts from
/// the present value, or from <see cref="From"/>, which then shows at once, before the delay.
/// Once the delay is over, it ends the tweens with other ids that were changing the same value.
/// </summary>
public sealed class TweenAnimation : Component
{
    private Tween? _tween;

    /// <summary>Several tweens may share an id; they play together.</summary>
    public string Id { get; set; } = "";

    public TweenKind Kind { get; set; }

    /// <summary>The end value; a new one applies from the next play.</summary>
    public TweenValue To { get; set; }

    public TweenValue? From { get; set; }

    /// <summary>The end value is an offset from the start.</summary>
    public bool IsRelative { get; set; }

    public float Seconds { get; set; } = 1;

    public float Delay { get; set; }

    public Ease Ease { get; set; } = Ease.OutExpo;

    /// <summary>How far eases of the kind "back" go beyond the end.</summary>
    public float Overshoot { get; set; } = Easing.DefaultOvershoot;

    /// <summary>A negative number loops forever.</summary>
    public int Loops { get; set; } = 1;

    public LoopKind LoopKind { get; set; }

    /// <summary>Uses unscaled time.</summary>
    public bool InRealTime { get; set; }

    /// <summary>Plays automatically whenever the object is activated.</summary>
    public bool PlaysWhenShown { get; set; }

    /// <summary>A bound method to call at the end.</summary>
    public BoundCall AtEnd { get; set; }

    public bool IsPlaying => _tween is { IsAlive: true };

    /// <summary>Plays from the beginning, delay included.</summary>
    public void Restart()
    {
        Stop();
        var property = PropertyOf(Kind);
        if (From is { } from)
            property.Write(Object, from.Over(property.Read(Object), Kind));
        var end = To.Over(IsRelative ? Vector4.Zero : property.Read(Object), Kind);
        var tween = Object.Change(property, end, Seconds)
            .After(Delay).Ease(Ease, Overshoot).Loop(Loops, LoopKind).OnEnd(() => AtEnd.Run(this));
        if (Loops < 0)
            tween.ForLooks();
        if (IsRelative)
            tween.Relative();
        if (InRealTime)
            tween.InRealTime();
        if (Rivals() is { Count: > 0 } rivals)
            tween.OnStart(() => rivals.ForEach(static rival => rival.Stop()));
        _tween = tween;
    }

    /// <summary>Plays unless it is playing already.</summary>
    public void Play()
    {
        if (!IsPlaying)
            Restart();
    }

    /// <summary>Ends it where it is.</summary>
    public void Stop() => _tween?.Stop();

    protected override void OnEnable()
    {
        if (PlaysWhenShown)
            Restart();
    }

    /// <summary>Those started before this one. A longer one would otherwise outlast it and have the last word.</summary>
    private List<Tween> Rivals()
        => [.. Object.GetAll<TweenAnimation>().Where(other => other.Kind == Kind && other.Id != Id && other.IsPlaying).Select(static other => other._tween!)];

    private static TweenProperty PropertyOf(TweenKind kind) => kind switch
    {
        TweenKind.Move => TweenProperty.Anchored,
        TweenKind.Scale => TweenProperty.Scale,
        TweenKind.Turn => TweenProperty.Angles,
        TweenKind.Size => TweenProperty.Size,
        TweenKind.Fade => TweenProperty.Alpha,
        TweenKind.Color => TweenProperty.Color,
        _ => TweenProperty.Fill,
    };
}
