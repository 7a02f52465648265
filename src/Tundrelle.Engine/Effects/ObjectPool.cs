using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Effects;

/// <summary>
/// Spawns objects from the templates of one folder and reuses despawned ones, which wait inactive under the pool's root.
/// </summary>
public sealed class ObjectPool
{
    private readonly World _world;
    private readonly string _folder;
    private readonly SceneObject _workshop;
    private readonly Dictionary<string, Stack<PooledObject>> _waiting = new(StringComparer.Ordinal);
    private readonly HashSet<string> _missing = [];

    /// <param name="folder">The folder of templates, such as "ParticleSpawn".</param>
    public ObjectPool(string folder, SceneObject root)
    {
        _world = root.World;
        _folder = folder;
        Root = root;
        _workshop = new SceneObject(_world, "New", root, active: false);
    }

    public SceneObject Root { get; }

    /// <summary>Returns an active object in its template's initial state, or null if there is no such template.</summary>
    /// <param name="template">The name within the pool's folder; also the object's name.</param>
    /// <param name="parent">The pool's root when none is given.</param>
    /// <param name="place">The world position.</param>
    /// <param name="angle">In degrees, in the world.</param>
    public SceneObject? Spawn(string template, SceneObject? parent = null, Vector3 place = default, float angle = 0)
    {
        if (Take(template) is not { } pooled)
            return null;
        var thing = pooled.Object;
        thing.SetParent(parent ?? Root, keepWorld: false);
        pooled.Lend();
        thing.Position = place;
        if (angle != 0)
            thing.Angle = angle;
        thing.Active = true;
        return thing;
    }

    /// <summary>
    /// Returns an object to the pool, now or after a delay. A delayed return is dropped if the object was despawned and spawned
    /// again meanwhile. An object that belongs to no pool is destroyed.
    /// </summary>
    public void Despawn(SceneObject? thing, float delay = 0)
    {
        if (thing.Live() is not { } given)
            return;
        if (given.Get<PooledObject>() is not { Template.Length: > 0 } pooled)
        {
            given.Destroy(delay);
            return;
        }
        int use = pooled.Use;
        if (delay > 0)
            pooled.Later(delay, TakeBack);
        else
            TakeBack();

        void TakeBack()
        {
            if (!pooled.IsLent || pooled.Use != use)
                return;
            pooled.TakeBack();
            given.SetParent(Root);
            _waiting[pooled.Template].Push(pooled);
        }
    }

    private PooledObject? Take(string template)
    {
        if (_waiting.TryGetValue(template, out var waiting))
        {
            while (waiting.TryPop(out var known))
            {
                if (!known.IsDestroyed)
                    return known;
            }
        }
        return Make(template);
    }

    private PooledObject? Make(string template)
    {
        string path = $"{_folder}/{template}";
        if (!_world.Content.Templates.Has(path))
        {
            if (_missing.Add(template))
                _world.Log.Warn($"There is no template '{path}'.");
            return null;
        }
        _waiting.TryAdd(template, new Stack<PooledObject>());
        var thing = _world.Spawn(path, _workshop);
        thing.Active = false;
        var pooled = thing.Add<PooledObject>();
        pooled.Remember(template);
        return pooled;
    }
}
