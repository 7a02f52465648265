namespace Tundrelle.Game.Level.Documents;

/// <summary>The kinds of objective, in the order in which levels list them. Several names are older than what the player sees.</summary>
public enum Objective
{
    Score,
    Jelly,
    /// <summary>Things to collect: see <see cref="OrderKind"/>.</summary>
    Orders,
    /// <summary>Layers of walnut.</summary>
    Stone,
    /// <summary>Birds to set free.</summary>
    Princess,
    /// <summary>Sundaes that must reach the foot of the board.</summary>
    Ingredients,
    /// <summary>Ice trays to fill.</summary>
    Flower,
    /// <summary>Cookie men, which flower cookies make.</summary>
    SpecialObject,
    /// <summary>The mole.</summary>
    FirstBoss,
    /// <summary>Rockets under the jelly. They help against the boss, and a level is won without them.</summary>
    Bears,
    /// <summary>The yeti.</summary>
    SecondBoss,
}
