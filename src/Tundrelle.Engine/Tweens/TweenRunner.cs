using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Tweens;

/// <summary>Advances all tweens of a world, in the order in which they were started.</summary>
public sealed class TweenRunner
{
    private readonly World _world;
    private readonly List<Tween> _tweens = [];

    internal TweenRunner(World world) => _world = world;

    public int Count => _tweens.Count;

    /// <summary>Changes a number over time; it lives as long as its owner.</summary>
    public Tween Value(SceneObject owner, float from, float to, float seconds, Action<float> output)
        => Add(new Tween(owner, null, v => output(v.X), new Vector4(to), seconds).From(new Vector4(from)));

    public Tween Value(SceneObject owner, Vector3 from, Vector3 to, float seconds, Action<Vector3> output)
        => Add(new Tween(owner, null, v => output(v.AsVector3()), new Vector4(to, 0), seconds).From(from));

    public Tween Value(SceneObject owner, Tint from, Tint to, float seconds, Action<Tint> output)
        => Add(new Tween(owner, null, v => output(Tint.FromVector(v)), to.AsVector(), seconds).From(from.AsVector()));

    /// <summary>Ends all tweens of an object where they are.</summary>
    public void Stop(SceneObject owner, bool below = false)
    {
        foreach (var tween in _tweens)
        {
            if (tween.Owner == owner || below && IsBelow(tween.Owner, owner))
                tween.Stop();
        }
    }

    public void Stop(string name)
    {
        foreach (var tween in _tweens)
        {
            if (tween.Name == name)
                tween.Stop();
        }
    }

    public bool IsTweened(SceneObject owner) => _tweens.Exists(t => t.IsAlive && t.Owner == owner);

    internal Tween Add(Tween tween)
    {
        if (tween.Owner.IsDestroyed)
            tween.Stop();
        _tweens.Add(tween);
        return tween;
    }

    /// <summary>Where a property of an object is at rest: punches and shakes may overlap, and each has to end there.</summary>
    internal Vector4 RestOf(SceneObject owner, TweenProperty property)
    {
        foreach (var tween in _tweens)
        {
            if (tween.RestOf(owner, property) is { } rest)
                return rest;
        }
        return property.Read(owner);
    }

    internal void Forget(SceneObject owner)
    {
        if (_tweens.Count > 0)
            Stop(owner);
    }

    internal void Advance(float step, float realStep)
    {
        int kept = 0;
        // Tweens started meanwhile are appended and begin in this step.
        for (int i = 0; i < _tweens.Count; i++)
        {
            var tween = _tweens[i];
            if (tween.IsAlive)
                Advance(tween, tween.RealTime ? realStep : step);
            if (!tween.IsAlive)
                continue;
            if (kept < i)
                _tweens[kept] = tween;
            kept++;
        }
        _tweens.RemoveRange(kept, _tweens.Count - kept);
    }

    private void Advance(Tween tween, float step)
    {
        try
        {
            tween.Advance(step);
        }
        catch (Exception error)
        {
            tween.Stop();
            _world.Log.Error($"{tween.Owner.Path}, tween {tween.Name}", error);
        }
    }

    private static bool IsBelow(SceneObject candidate, SceneObject above)
    {
        for (var at = candidate.Parent; at is not null; at = at.Parent)
        {
            if (at == above)
                return true;
        }
        return false;
    }
}
