namespace Tundrelle.Engine.Input;

/// <summary>The keys that the game itself knows; text comes as text.</summary>
public enum Key
{
    Escape, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End,
}
