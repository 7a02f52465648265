namespace Tundrelle.Engine.Visuals;

/// <summary>The render layers of scene objects. Templates use the same numbers.</summary>
public static class Layers
{
    public const int Screens = 5;
    public const int Board = 8;

    /// <summary>What flies from the board to the screen around it.</summary>
    public const int Flights = 9;

    public const int Background = 13;
}
