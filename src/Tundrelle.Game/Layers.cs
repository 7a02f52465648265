namespace Tundrelle.Game;

/// <summary>What lies on the layers of the scene; templates use the same numbers.</summary>
internal static class Layers
{
    public const int Screens = 5;
    public const int Board = 8;

    /// <summary>What flies from the board to the screen around it.</summary>
    public const int Flights = 9;
}
