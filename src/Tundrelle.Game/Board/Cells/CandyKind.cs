namespace Tundrelle.Game.Board.Cells;

/// <summary>What stands on a cell. The number is the tag of its scene object. Most board objects have a folder of this name in <c>Elements</c>.</summary>
public enum CandyKind : byte
{
    Plain = 0,
    StripeUp = 1,
    StripeSide = 2,
    Wrapped = 3,
    ColorBomb = 4,
    CountdownBomb = 5,
    TimeAdd = 6,
    MovesAdd = 7,
    Licorice = 8,
    /// <summary>A special that acts only together with another one.</summary>
    Special = 9,
    Rock = 10,
    /// <summary>A frog.</summary>
    SpecialRock = 11,
    /// <summary>A surprise candy.</summary>
    SurprisePower = 12,
    /// <summary>A mixer or a jar.</summary>
    ColorBlast = 13,
    Key = 14,
    Lock = 15,
    /// <summary>A sundae.</summary>
    Ingredient = 16,
    Pretzel = 17,
    /// <summary>A hatched angel or devil, or a small yeti.</summary>
    Bug = 18,
    Egg = 19,
    /// <summary>A special that clears both diagonals.</summary>
    Cross = 20,
    /// <summary>A pudding.</summary>
    ObjectB = 21,
    /// <summary>A slice of cake.</summary>
    ObjectA = 22,
    /// <summary>A painter.</summary>
    ObjectD = 23,
    /// <summary>A flower cookie.</summary>
    Flower = 24,
    PartyPack = 25,
    /// <summary>An ice bag.</summary>
    ColorDiamond = 26,
    Plus = 27,
    /// <summary>A cookie doll.</summary>
    OpenFlower = 28,
    WaterDrop = 29,
    Fixed = 30,
    PlusPower = 31,
    FreezeBlast = 32,
    IceCream = 33,
    /// <summary>An ice-cream machine.</summary>
    IceCreamFiller = 34,
    /// <summary>An imp that counts the moves down.</summary>
    Counter = 35,
    Star = 36,
    CandyBag = 37,
    Butterfly = 38,
    /// <summary>A jelly monster.</summary>
    MovingObject = 39,
    Mystery = 40,
    /// <summary>A cage.</summary>
    OpenCloseCage = 41,
    Mine = 42,
    Ghost = 43,
    Fridge = 44,
    /// <summary>A box of doughnuts.</summary>
    DoubleCounter = 45,
    Doughnut = 46,
    /// <summary>A jawbreaker.</summary>
    PowerBlast = 47,
    /// <summary>A charger.</summary>
    PowerCharger = 48,
}
