namespace Tundrelle.Game.Editor.Windows;

/// <summary>The titles of the windows that others are opened from.</summary>
public static class Titles
{
    public const string Main = "Menu";
    public const string Objectives = "Objectives";
    public const string Extras = "Extras";
}
