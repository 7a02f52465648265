namespace Tundrelle.Levels.Composing;

/// <summary>The flags of a level file's Objectives, in their order.</summary>
internal enum Objective
{
    Score,
    Jelly,
    Orders,
    Walnut,
    Bird,
    Ingredient,
    Tray,
    Flower,
    Mole,
    Rocket,
    Yeti,
}
