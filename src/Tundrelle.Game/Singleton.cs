using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Game;

/// <summary>
/// A service of which each world has one. It is made when it is first asked for, unless the scene holds it, and outlives
/// the scenes. A second one removes its own object.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    private sealed class Shared
    {
        public T? Instance { get => field.Live(); set; }
    }

    public static T Instance => World.Current.Shared<Shared>().Instance
        ?? new SceneObject(World.Current, typeof(T).Name).Add<T>();

    protected override void OnCreate()
    {
        var shared = World.Shared<Shared>();
        if (shared.Instance is not null)
        {
            Object.Destroy();
            return;
        }
        shared.Instance = (T)this;
        Object.KeepAcrossScenes();
    }
}
