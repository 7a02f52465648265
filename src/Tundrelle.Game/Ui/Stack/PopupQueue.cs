namespace Tundrelle.Game.Ui.Stack;

/// <summary>Something that waits for its turn on the map.</summary>
/// <param name="name">The window's name, or that of what is done; only one of a name waits.</param>
/// <param name="run">Does it. A routine that it gives is to be started and waited for.</param>
public sealed record PopupQueue(string name, PopupPriority priority, Func<IEnumerator<Wait>?> run)
{
    /// <summary>An entry that opens a window.</summary>
    /// <param name="fill">Gets the window before its first frame.</param>
    public static PopupQueue Window(string name, PopupPriority priority, Action<SceneObject>? fill = null) => new(name, priority, () =>
    {
        if (StackManager.instance.SpawnUIScreen(name) is { } window)
            fill?.Invoke(window);
        return null;
    });
}
