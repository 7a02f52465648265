using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Effects;

/// <summary>Sits on an object that a pool lends out and remembers how its template made it.</summary>
public sealed class PooledObject : Component
{
    private sealed record Part(SceneObject Object, SceneObject? Parent, string Name, string Tag, int Layer, bool Active,
        Vector3 Place, Vector3 Angles, Vector3 Scale, (Visual Visual, Tint Color)[] Colors);

    private readonly List<Part> _parts = [];

    /// <summary>Counts how often the object was lent out. A late call that belongs to an earlier use can be told by it.</summary>
    public int Use { get; private set; }

    /// <summary>Is it with somebody who has not given it back?</summary>
    public bool IsLent { get; private set; }

    /// <summary>The template's name; the object is called so each time it is lent.</summary>
    internal string Template { get; private set; } = "";

    internal void Remember(string template)
    {
        Template = template;
        Object.Name = template;
        Remember(Object);
    }

    /// <summary>Makes it as good as new; callers leave names, tags, colours and tweens changed.</summary>
    internal void Lend()
    {
        Use++;
        IsLent = true;
        Object.StopTweens(below: true);
        foreach (var part in _parts)
            Restore(part);
    }

    internal void TakeBack()
    {
        IsLent = false;
        Object.Active = false;
    }

    private void Remember(SceneObject thing)
    {
        _parts.Add(new Part(thing, thing.Parent, thing.Name, thing.Tag, thing.Layer, thing.Active,
            thing.LocalPosition, thing.LocalAngles, thing.LocalScale,
            [.. thing.GetAll<Visual>().Select(static visual => (visual, visual.Color))]));
        foreach (var child in thing.Children)
            Remember(child);
    }

    private void Restore(Part part)
    {
        var thing = part.Object;
        if (thing.IsDestroyed || thing != Object && thing.Parent != part.Parent)
            return;
        thing.Name = part.Name;
        thing.Tag = part.Tag;
        thing.Layer = part.Layer;
        thing.LocalAngles = part.Angles;
        thing.LocalScale = part.Scale;
        foreach (var (visual, color) in part.Colors)
            visual.Color = color;
        if (thing == Object)
            return;
        thing.LocalPosition = part.Place;
        thing.Active = part.Active;
    }
}
