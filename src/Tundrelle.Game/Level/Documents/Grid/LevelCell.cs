using Tundrelle.Game.Board.Elements;

namespace Tundrelle.Game.Level.Documents;

/// <summary>What a level puts on one cell at the start.</summary>
/// <param name="Candy">What stands on the cell; 0 is a random candy of the level's colours.</param>
public readonly record struct LevelCell(CellCode Code, int Candy = LevelCell.RandomCandy)
{
    public const int RandomCandy = 0;

    internal static bool IsKnownCode(int code) => code is >= 0 and <= byte.MaxValue && ((CellCode)code).IsKnown;

    internal static bool IsKnownCandy(int candy) => candy >= 0 && candy <= Catalogue.HighestFileId;
}
