namespace Tundrelle.Game;

/// <summary>
/// A service of which each world has one. It is made when it is first asked for, unless the scene holds it, and outlives
/// the scenes. A second one removes its own object.
/// </summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    public static T instance => Only<T>.Instance ?? new SceneObject(World.Current, typeof(T).Name).Add<T>();

    protected override void OnCreate()
    {
        if (Only<T>.Enter((T)this))
            Object.KeepAcrossScenes();
    }
}
