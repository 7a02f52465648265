namespace Tundrelle.Game.Level.Documents;

/// <summary>The kinds of objective, in the order in which levels list them.</summary>
public enum Objective
{
    Score,
    Jelly,
    Orders,
    Stone,
    Princess,
    Ingredients,
    Flower,
    SpecialObject,
    FirstBoss,
    Bears,
    SecondBoss,
}
