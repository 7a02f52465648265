namespace Tundrelle.Game;

/// <summary>Knows the one component of its kind that a world has at a time, such as the board of the running level.</summary>
internal static class Only<T> where T : Component
{
    private sealed class Shared
    {
        public T? Instance { get => field.Live(); set; }
    }

    /// <summary>Null while there is none.</summary>
    public static T? Instance => World.Current.Shared<Shared>().Instance;

    /// <summary>Takes note of a new one. A second one removes its own object.</summary>
    /// <returns>Whether it is the one.</returns>
    public static bool Enter(T component)
    {
        var shared = component.World.Shared<Shared>();
        if (shared.Instance is { } other && other != component)
        {
            component.Object.Destroy();
            return false;
        }
        shared.Instance = component;
        return true;
    }
}
