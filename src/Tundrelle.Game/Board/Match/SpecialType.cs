namespace Tundrelle.Game.Board.Match;

/// <summary>The specials that can be made from a candy; level files use the same numbers.</summary>
public enum SpecialType
{
    None = 0,
    StripeUp = 1,
    StripeSide = 2,
    Wrapped = 3,
    ColorBomb = 4,
    Plus = 5,
    PlusPower = 6,
    FreezeBlast = 7,
    Special = 9,
    TimeAdd = 10,
    MovesAdd = 11,
}
