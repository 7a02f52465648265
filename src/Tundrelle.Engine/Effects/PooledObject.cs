using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Effects;

/// <summary>Marks a pooled object and stores its initial state.</summary>
public sealed class PooledObject : Component
{
    private sealed record Part(SceneObject Object, SceneObject? Parent, string Name, string Tag, int Layer, bool Active,
        Vector3 Place, Vector3 Angles, Vector3 Scale, (Visual Visual, Tint Color, int Order)[] Looks);

    private readonly List<Part> _parts = [];

    /// <summary>Counts the spawns, so that a delayed call from an earlier use can be recognised.</summary>
    public int Use { get; private set; }

    /// <summary>Spawned and not yet despawned.</summary>
    public bool IsLent { get; private set; }

    /// <summary>The template's name, which the object gets at each spawn.</summary>
    internal string Template { get; private set; } = "";

    internal void Remember(string template)
    {
        Template = template;
        Object.Name = template;
        Remember(Object);
    }

    /// <summary>Restores the initial state, since callers change names, tags, colours, orders and tweens.</summary>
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
            [.. thing.GetAll<Visual>().Select(static visual => (visual, visual.Color, visual.SortingOrder))]));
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
        foreach (var (visual, color, order) in part.Looks)
            (visual.Color, visual.SortingOrder) = (color, order);
        if (thing == Object)
            return;
        thing.LocalPosition = part.Place;
        thing.Active = part.Active;
    }
}
