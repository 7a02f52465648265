namespace Tundrelle.Game.Ui.Stack;

/// <summary>An entry of the map's popup queue.</summary>
/// <param name="name">The name of the window or action; the queue holds each name once.</param>
/// <param name="run">Runs the entry. If it returns a routine, the queue starts it and waits for it.</param>
public sealed record PopupQueue(string name, PopupPriority priority, Func<IEnumerator<Wait>?> run)
{
    /// <summary>An entry without a routine; the queue still waits for a window that it opens.</summary>
    public static PopupQueue Call(string name, PopupPriority priority, Action work) => new(name, priority, () =>
    {
        work();
        return null;
    });

    /// <summary>An entry that opens a window.</summary>
    /// <param name="fill">Gets the window before its first frame.</param>
    public static PopupQueue Window(string name, PopupPriority priority, Action<SceneObject>? fill = null) => Call(name, priority, () =>
    {
        if (StackManager.instance.SpawnUIScreen(name) is { } window)
            fill?.Invoke(window);
    });

    /// <summary>This entry, skipped if its reason has gone by the time of its turn.</summary>
    public PopupQueue OnlyIf(Func<bool> isDue) => this with { run = () => isDue() ? run() : null };
}
