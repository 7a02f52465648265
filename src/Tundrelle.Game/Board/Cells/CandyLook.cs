namespace Tundrelle.Game.Board.Cells;

/// <summary>
/// The look that a candy has besides its colour. Two candies match only when colour and look are equal. The look also
/// appears in the object's name, after a comma.
/// </summary>
public enum CandyLook : byte
{
    None,
    Special,
    Chocolate,
    FreezeBlast,
    SpObj1,
    SpObj2,

    /// <summary>Has blasted once and will again after the fall.</summary>
    Armed,
    Ghost,
    Licorice,
    PowerBlastObj,
    Rock,
    SpecialRock,
    OpenClose,
    EMOpenClose,
    IceFiller,
    PpObj,
    DcObj,
    Diamond,
    WaterDrop,
    Pretzel,
    Ing,
    EggP,
    EggN,
    BugP,
    BugN,
    ObjD,
    Star,
    Mine,
}
