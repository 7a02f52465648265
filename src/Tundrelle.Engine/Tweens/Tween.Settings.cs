using System.Numerics;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Tweens;

public sealed partial class Tween
{
    private Ease _ease = Tweens.Ease.OutExpo;
    private float _overshoot = Easing.DefaultOvershoot;
    private float _delay;
    private float _speed;
    private int _loops = 1;
    private LoopKind _loopKind;
    private bool _relative;
    private bool _hasStart;
    private bool _showsOnlyEnd;
    private Axes _axes = Axes.All;
    private Action? _onStart;
    private Action? _onEnd;

    internal bool RealTime { get; private set; }

    public Tween Ease(Ease ease, float overshoot = Easing.DefaultOvershoot)
    {
        _ease = ease;
        _overshoot = overshoot;
        return this;
    }

    public Tween After(float delay)
    {
        _delay = delay;
        return this;
    }

    /// <summary>Sets the number of loops; a negative number loops forever.</summary>
    public Tween Loop(int rounds, LoopKind kind = LoopKind.Restart)
    {
        _loops = rounds == 0 ? 1 : rounds;
        _loopKind = kind;
        return this;
    }

    /// <summary>Derives the duration from the distance and a speed in units per second.</summary>
    public Tween BySpeed(float unitsPerSecond)
    {
        _speed = unitsPerSecond;
        return this;
    }

    /// <summary>Uses unscaled time.</summary>
    public Tween InRealTime()
    {
        RealTime = true;
        return this;
    }

    /// <summary>No rule reads the values on the way, so a headless world writes only the last one, at the usual time.</summary>
    public Tween ForLooks()
    {
        _showsOnlyEnd = Owner.World.IsHeadless;
        return this;
    }

    /// <summary>The target is an offset from the start.</summary>
    public Tween Relative()
    {
        _relative = true;
        return this;
    }

    public Tween From(Vector3 start) => From(new Vector4(start, 0));

    public Tween From(Vector4 start)
    {
        (_start, _hasStart) = (start, true);
        return this;
    }

    public Tween Only(Axes axes)
    {
        _axes = axes;
        return this;
    }

    /// <summary>A name by which <see cref="TweenRunner.Stop(string)"/> finds the tween.</summary>
    public Tween Named(string name)
    {
        Name = name;
        return this;
    }

    public Tween OnStart(Action call)
    {
        _onStart += call;
        return this;
    }

    /// <summary>Called when the tween has run to its end, not when it is stopped or its object destroyed.</summary>
    public Tween OnEnd(Action call)
    {
        _onEnd += call;
        return this;
    }

    /// <summary>Starts a routine on the host when the tween has run to its end.</summary>
    public Tween OnEnd(Component host, Func<IEnumerator<Wait>> routine) => OnEnd(() => host.Live()?.Start(routine()));
}
