namespace Tundrelle.Game.Profile.Tables;

/// <summary>The marker on a level's map button: its main element.</summary>
public enum LevelSymbol
{
    Count = 1,
    IceCake = 2,
    Boss = 3,
    IceCube = 4,
    CookieKid = 5,
    IceBag = 6,
    Popsicle = 7,
    Yogurt = 8,
    Yeti = 9,
    Candybag = 10,
    Float = 11,
    SmallYeti = 12,
    MovingObject = 13,
    Pretzel = 14,
    SpreadJam = 15,
    OpenCloseYeti = 16,
    CherryMine = 17,
    OpenCloseEveryMove = 18,
    BigBomb = 19,
    PowerBreak = 20,
    Ingredient = 21,
}

/// <summary>One rule of a symbol table.</summary>
/// <param name="hardLevel">Those of its levels whose button is marked as hard; "0" for none.</param>
public sealed record LevelSymbolData(NumberList LevelNos, LevelSymbol levelSymbol, NumberList hardLevel);

/// <summary>What the map shows on the button of one level.</summary>
public sealed record LevelSymbolsInfo(int level, LevelSymbol levelSymbol, bool isHardLevel);
