namespace Tundrelle.Game.Board.Elements.Shared.Hazards;

/// <summary>Who lays a hazard. The sources differ in a few entries of the <see cref="HazardTable"/>.</summary>
public enum HazardSource
{
    /// <summary>Brings no candy to an empty cell, and its balloons add nothing to an order.</summary>
    Mole,

    /// <summary>Its tray leaves the candy on the cell.</summary>
    Surprise,

    /// <summary>The only one that lays wafers.</summary>
    Counter,
}
