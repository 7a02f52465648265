namespace Tundrelle.Engine.Input;

/// <summary>The keys that the game reacts to. Typed characters are reported separately, as text.</summary>
public enum Key
{
    Escape, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown,

    /// <summary>Shift and Tab.</summary>
    BackTab,

    /// <summary>The system's shortcut for pasting.</summary>
    Paste,
}
