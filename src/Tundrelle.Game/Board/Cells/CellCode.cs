namespace Tundrelle.Game.Board.Cells;

/// <summary>
/// What a cell is, as level files number it. A code tells whether the cell can hold a candy, what lies under or over it,
/// and, for the cells that candies pass through, whether one is there (42, 43, 46) or not (44, 45, 47).
/// <code>
///  0       no cell                     36 to 38  jam
///  1       a gap that stops falls      39 to 41  a wired candy
///  2       the jam's pot               42 to 47  an open cell
///  3 to 14 a candy under a walnut      48        an ice tray
/// 15 to 17 one to three balloons       50 to 52  clouds
/// 18 to 20 a candy under jam           53 to 55  a candy under a wafer
/// 21 to 32 a walnut                    56 to 58  a wafer
/// 33 to 35 four to six balloons        59        the exit of a star
/// </code>
/// </summary>
public readonly record struct CellCode(byte Value)
{
    /// <summary>No cell at all: candies fall past it.</summary>
    public const byte Gap = 0;

    /// <summary>Covered with snow: effects end here. In a level file it is a walnut of four layers on double jelly.</summary>
    public const byte Frozen = 21;

    /// <summary>Filled with a walnut of one layer, and nothing under it.</summary>
    public const byte Stone = 32;

    public const byte Plain = 46;
    public const byte PlainEmpty = 47;
    public const byte Tray = 48;

    /// <summary>Codes that the rules know; 49 is unused.</summary>
    public bool IsKnown => Value is <= 59 and not 49;

    public bool IsGap => Value == Gap;

    /// <summary>The board's ground shows here.</summary>
    public bool HasGround => Value > 1;

    /// <summary>A candy can stand here, even under a blocker.</summary>
    public bool HoldsCandy => Value is >= 3 and <= 20 or >= 39 and <= 47;

    /// <summary>Holds a framed candy, which matches but cannot be swapped.</summary>
    public bool IsWired => Value is >= 39 and <= 41;

    /// <summary>The cell holds a candy when the level begins.</summary>
    public bool StartsWithCandy => Value is >= 3 and <= 20 or >= 33 and <= 35 or >= 39 and <= 43 or Plain or >= 53 and <= 55;

    /// <summary>Jelly layers under the candy.</summary>
    public int JellyLayers => Value switch
    {
        >= 3 and <= 14 => 2 - (Value - 3) % 3,
        >= 21 and <= 32 => 2 - (Value - 21) % 3,
        >= 39 and <= 41 => 41 - Value,
        42 or 44 => 2,
        43 or 45 => 1,
        _ => 0,
    };

    /// <summary>Walnut layers over the cell.</summary>
    public int StoneLayers => Value switch
    {
        >= 3 and <= 14 => 4 - (Value - 3) / 3,
        >= 21 and <= 32 => 4 - (Value - 21) / 3,
        _ => 0,
    };

    public bool IsCloud => Value is >= 50 and <= 52;

    public bool IsWafer => Value is >= 53 and <= 58;

    /// <summary>Candies match here.</summary>
    public bool CanMatch => Value is >= 39 and <= 47;

    /// <summary>Candies rest here, fall through and can be swapped.</summary>
    public bool IsPlayable => Value is >= 42 and <= 47;

    /// <summary>A match beside the cell takes a layer off it.</summary>
    public bool IsBlocker => Value is >= 3 and <= 38 or >= 50 and <= 58;

    /// <summary>The same cell with one layer less; what has none, or cannot be hit, stays as it is.</summary>
    public CellCode AfterHit => Value switch
    {
        >= 3 and <= 11 or >= 21 and <= 29 => Value + 3,
        12 or 30 or 39 => 42,
        13 or 31 or 40 or 42 or 44 => 43,
        14 or 32 or 41 or 43 or 45 or PlainEmpty => Plain,
        _ => this,
    };

    /// <summary>The same cell once its candy has left.</summary>
    public CellCode Emptied => Value switch { 42 => new(44), 43 => new(45), 46 => new(47), _ => this };

    /// <summary>The same cell once a candy has come.</summary>
    public CellCode Filled => Value switch { 44 => new(42), 45 => new(43), 47 => new(46), _ => this };

    public static implicit operator CellCode(int value) => new(checked((byte)value));

    public static implicit operator int(CellCode code) => code.Value;

    public override string ToString() => Value.ToString(System.Globalization.CultureInfo.InvariantCulture);
}
