namespace Tundrelle.Game.Ui;

/// <summary>What keeps the player from playing the board. Popups set these flags too, so they outlive a level.</summary>
public static class PlayState
{
    private sealed class Shared
    {
        public bool IsGamePaused;
        public bool IsPowerInUse;
        public bool IsHelpOnScreen;
        public Action? MessageClosed;
    }

    /// <summary>The player closed a message popup.</summary>
    public static event Action MessageClosed
    {
        add => State.MessageClosed += value;
        remove => State.MessageClosed -= value;
    }

    /// <summary>A popup, the settings drawer or the level's opening or end has paused the board.</summary>
    public static bool isGamePaused { get => State.IsGamePaused; set => State.IsGamePaused = value; }

    /// <summary>A power is being aimed or is at work; also set once the level is decided. Blocks swipes and the back key.</summary>
    public static bool isPowerInUse { get => State.IsPowerInUse; set => State.IsPowerInUse = value; }

    /// <summary>A lesson or a help is on the screen. Blocks hints and the back key.</summary>
    public static bool isHelpOnScreen { get => State.IsHelpOnScreen; set => State.IsHelpOnScreen = value; }

    private static Shared State => World.Current.Shared<Shared>();

    internal static void OnMessageClosed() => State.MessageClosed?.Invoke();
}
