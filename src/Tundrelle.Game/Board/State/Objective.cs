namespace Tundrelle.Game.Board.State;

/// <summary>What a level can ask for, in the order in which level files list it.</summary>
public enum Objective
{
    Score = 0,
    Jelly = 1,
    Orders = 2,
    Stone = 3,
    Princess = 4,
    Ingredients = 5,
    Flowers = 6,
    SpecialObjects = 7,
    Boss = 8,
    Bears = 9,
    SecondBoss = 10,
}
