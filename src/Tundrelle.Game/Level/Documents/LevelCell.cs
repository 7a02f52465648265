namespace Tundrelle.Game.Level.Documents;

/// <summary>What a level puts on one cell at the start.</summary>
/// <param name="Code">The kind of cell: gap, plain, jelly, stone and so on.</param>
/// <param name="Candy">What stands on the cell; 0 is a random candy of the level's colours.</param>
public readonly record struct LevelCell(int Code, int Candy = LevelCell.RandomCandy)
{
    public const int Plain = 46;
    public const int PlainWithoutCandy = 47;
    public const int Gap = 0;
    public const int RandomCandy = 0;

    public const int HighestCode = 59;
    public const int HighestCandy = 173;

    /// <summary>49 was never given to a kind of cell.</summary>
    public static bool IsKnownCode(int code) => code is >= 0 and <= HighestCode and not 49;

    public static bool IsKnownCandy(int candy) => candy is >= 0 and <= HighestCandy;
}
