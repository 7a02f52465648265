namespace Tundrelle.Game.Ui;

/// <summary>What holds the level back. Windows hold it too, so this outlives a level.</summary>
public static class PlayState
{
    private sealed class Shared
    {
        public readonly HashSet<object> Pausing = [];
        public readonly HashSet<object> Helping = [];
        public bool IsPowerInUse;
        public Action? MessageClosed;
    }

    /// <summary>A window that paused the level has closed, and nothing else pauses it.</summary>
    public static event Action MessageClosed
    {
        add => State.MessageClosed += value;
        remove => State.MessageClosed -= value;
    }

    /// <summary>Something pauses the level: a window, the settings drawer, help, or the level itself at its opening and its end.</summary>
    public static bool isGamePaused => State.Pausing.Count > 0;

    /// <summary>A power is being aimed or is at work; also set once the level is decided. Blocks swipes and the back key.</summary>
    public static bool isPowerInUse { get => State.IsPowerInUse; set => State.IsPowerInUse = value; }

    /// <summary>A lesson or help is on the screen. Blocks hints and the back key.</summary>
    public static bool isHelpOnScreen => State.Helping.Count > 0;

    /// <summary>Who pauses the level.</summary>
    public static IReadOnlyCollection<object> PausedBy => State.Pausing;

    private static Shared State => World.Current.Shared<Shared>();

    /// <summary>Pauses the level or ends the pause. The level goes on when the last owner has ended its own.</summary>
    /// <param name="owner">Whoever pauses. A component must end its pause in OnDisable: nothing else does.</param>
    public static void SetPaused(object owner, bool isPaused) => Set(State.Pausing, owner, isPaused);

    /// <summary>Says whether a lesson or help of this owner is on the screen.</summary>
    public static void SetHelp(object owner, bool isShown) => Set(State.Helping, owner, isShown);

    internal static void OnMessageClosed() => State.MessageClosed?.Invoke();

    private static void Set(HashSet<object> owners, object owner, bool isHeld) => _ = isHeld ? owners.Add(owner) : owners.Remove(owner);
}
