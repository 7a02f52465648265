using System.Runtime.Intrinsics;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Hints;

/// <summary>
/// A snapshot of what each cell could join a line as. The search for moves asks some fifty times for each candy, so all cells
/// around it are compared at once, in an array with a margin that saves checks for the board's edge.
/// </summary>
internal sealed class PartnerMap
{
    /// <summary>The longest step of a <see cref="MovePattern"/>.</summary>
    private const int Margin = 3;
    private const int Side = LevelGrid.MaxSide + 2 * Margin;
    private const short Nothing = 0;

    /// <summary>The cells that one comparison takes, of which the last lies beyond the margin.</summary>
    private const int Width = 8;

    private readonly short[] _sorts = new short[Side * Side + Width];

    public void Read(GamePlay board)
    {
        foreach (var cell in board.Cells)
        {
            _sorts[IndexOf(cell)] = cell is { _BlockType.CanMatch: true, _Candy: { } candy } && candy.Kind.Has(Trait.HintJoins)
                ? SortOf(candy)
                : Nothing;
        }
    }

    /// <summary>The cells that line up with the candy on a cell, as the bits of their steps from it.</summary>
    public ulong Around(BlockManager cell, Candy candy)
    {
        var sort = Vector128.Create(SortOf(candy));
        int corner = IndexOf(cell) - Margin * (Side + 1);
        ulong partners = 0;
        for (int row = 0; row <= 2 * Margin; row++)
            partners |= (ulong)Vector128.Equals(Vector128.Create(_sorts, corner + row * Side), sort).ExtractMostSignificantBits() << row * Width;
        return partners;
    }

    /// <summary>The bit that stands for a step in <see cref="Around"/>.</summary>
    public static ulong BitOf(Step step) => 1ul << (step.Row + Margin) * Width + step.Column + Margin;

    private static int IndexOf(BlockManager cell) => (cell._RowID + Margin) * Side + cell._ColumnID + Margin;

    /// <summary>Equal for two candies exactly if <see cref="Candy.Matches"/> holds, and never <see cref="Nothing"/>.</summary>
    private static short SortOf(Candy candy) => (short)(((int)candy.Look + 1) << 8 | candy.Color);
}
